import { Conditions } from '../config/conditions';
import { Functions } from '../config/functions';
import { GoodsDefinition } from '../config/tables/GoodsDefinition';
import { CORE, SCENE_ID_WAR, UI_ID_HUODONG, UI_ID_RECRUIT } from '../core/constants';
import { feature, isOpen } from '../core/feature';
import type { ResourceChange } from '../core/hooks';
import { BindUtil } from '../core/mvc/data';
import { MvcEventDispatcher } from '../core/mvc/events';
import { SceneManager } from '../core/ui/SceneManager';
import { UIManager } from '../core/ui/UIManager';
import { assign } from '../engine/assign';
import { ShownTab } from '../widgets/TabRender';
import { BagChangeCommand, BagController, BagInfoCommand } from './bag/BagCommands';
import { BagData } from './bag/BagData';
import { BagChangeEvent, BagInfoEvent } from './bag/BagEvents';
import { EquipController, EquipInfoCommand, EquipOffCommand, EquipOnCommand } from './equip/EquipCommands';
import { EquipData } from './equip/EquipData';
import { EquipInfoEvent, EquipOffEvent, EquipOnEvent } from './equip/EquipEvents';
import { HeroInfoCommand, RoleController } from './hero/HeroCommands';
import { HeroInfoEvent } from './hero/HeroEvents';
import type { HeroVo } from './hero/HeroVo';
import {
  FormationController,
  FormationOnCommand,
  LeaderCommand,
  OutlookCommand,
  TacticalInfoCommand,
} from './lineUp/FormationCommands';
import { FormationOnEvent, LeaderEvent, OutlookEvent, TacticalInfoEvent } from './lineUp/FormationEvents';
import { lineUpOf } from './lineUp/LineUpData';
import { tellLevel, tellPower } from './RoleCommands';
import { RoleData } from './RoleData';
import { currencies, dailyMarks, MarksOfDay } from './records';
import { RecruitController } from './recruit/RecruitCommands';
import { RecruitInfoEvent } from './recruit/RecruitEvents';

/** Goods of which there is only an amount. */
const PLAIN_GOODS = 1;
/** The tab of the activity window whose draws fly by themselves. */
const DRAWS_TAB = 3;

/** Heroes and equipment are told of when they come, in their own ways: here they only go. */
function takeThing({ type, pid, number }: ResourceChange): undefined {
  if (number === 0 && type === 'equip') EquipData.instance.delEquip(Number(pid));
  if (number === 0 && type === 'hero') RoleData.instance.delHero(Number(pid));
  BagData.instance.setNote();
}

const askForFormations = () => MvcEventDispatcher.dispatch(CORE, new TacticalInfoEvent());
const askForGuests = () => MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitInfoEvent());

/** The player's record, heroes, line-up, equipment, bag and recruitment. */
export const player = feature({
  core: [
    [BagChangeEvent, BagChangeCommand],
    [BagInfoEvent, BagInfoCommand],
    [HeroInfoEvent, HeroInfoCommand],
    [EquipInfoEvent, EquipInfoCommand],
    [EquipOnEvent, EquipOnCommand],
    [EquipOffEvent, EquipOffCommand],
    [FormationOnEvent, FormationOnCommand],
    [TacticalInfoEvent, TacticalInfoCommand],
    [OutlookEvent, OutlookCommand],
    [LeaderEvent, LeaderCommand],
  ],
  pushes: { BagChangeEvent, BagInfoEvent, HeroInfoEvent, EquipInfoEvent },
  controllers: () => [
    RoleController.instance,
    FormationController.instance,
    EquipController.instance,
    BagController.instance,
    RecruitController.instance,
  ],
  reached: {
    [Conditions.level]: () => RoleData.instance.level,
    [Conditions.vip]: () => RoleData.instance.vip,
    // The stage that comes next: the value itself has to be passed.
    [Conditions.stage]: () => RoleData.instance.dungeonId - 1,
    [Conditions.serverDay]: () => RoleData.instance.serverDay,
    [Conditions.age]: () => RoleData.instance.loginDay,
  },
  resources: {
    item(change) {
      const before = BagData.instance.getCount(change.itemId);
      BagData.instance.changeBag(change);
      return before;
    },
    chip(change) {
      const before = BagData.instance.getDebrisCount(change.itemId);
      BagData.instance.changeBag(change);
      return before;
    },
    hero: takeThing,
    equip: takeThing,
    /** The tester's console puts the player elsewhere. */
    dungeonId({ number }): undefined {
      RoleData.instance.dungeonId = number;
    },
    lord_exp({ number }) {
      const role = RoleData.instance;
      const before = role.exp;
      role.exp = number;
      return before;
    },
  },
  otherResource(code, total) {
    // The record keeps amounts only; the server names other things, too.
    if (GoodsDefinition.instance.find(code)?.goods_type !== PLAIN_GOODS) return undefined;
    const role = RoleData.instance as Record<string, any>;
    const before = role[code] ?? 0;
    role[code] = total;
    return before;
  },
  hidesGains: () =>
    SceneManager.instance.nowSceneId === SCENE_ID_WAR ||
    (ShownTab.instance.curIdx === DRAWS_TAB && UIManager.instance.hasModule(UI_ID_HUODONG)),
  lineUp: (heroes, stage) => lineUpOf(heroes as HeroVo[], stage),
  levelRises: tellLevel,
  powerTold: tellPower,
  worn: { 1: (hero, slot) => EquipData.instance.getHeroEquip(hero, slot) },
  mainBuilt() {
    const role = RoleData.instance;
    role.startNoteWatch();
    // Heroes may take what lies in the bag.
    BindUtil.bindSetter(role.setNote, BagData.instance, 'update', role);
    BindUtil.bindSetter(role.setNote, EquipData.instance, 'update', role, true);
    EquipData.instance.startNoteWatch();
  },
  dayFirstSeen: () => RoleData.instance.raiseDailyMarks(),
  newDay() {
    RoleData.instance.worships = [];
  },
  afterNewDay: () => RoleData.instance.updateInfo++,
  /** The server tells of everything again: heroes and goods that are gone meanwhile must not stay. */
  linkRestored({ pid, roleid, dungeonId, level, exp }) {
    const [role, equips] = [RoleData.instance, EquipData.instance];
    assign(role, { pid, roleid, dungeonId, level, exp });
    role.heroList.length = equips.equipList.length = 0;
    equips.hasInit = false;
    if (isOpen(Functions.tavern)) askForGuests();
    if (isOpen(Functions.lineUp)) askForFormations();
  },
  signOut() {
    const [role, bag, equips] = [RoleData.instance, BagData.instance, EquipData.instance];
    role.heroList.length = bag.itemList.length = bag.debrisList.length = equips.equipList.length = 0;
    // The server tells only what the next player has.
    assign(role, currencies, dailyMarks, { [MarksOfDay.dailyPacks]: false, power: 0 });
    role.hasInit = equips.hasInit = false;
  },
});
