import { Conditions } from '../config/conditions';
import { Functions } from '../config/functions';
import { GoodsDefinition } from '../config/tables/GoodsDefinition';
import { CORE, UI_ID_HUODONG, UI_ID_RECRUIT } from '../core/constants';
import { feature, isOpen } from '../core/feature';
import type { ResourceChange } from '../core/hooks';
import { BindUtil } from '../core/mvc/data';
import { controller, MvcEventDispatcher } from '../core/mvc/events';
import { SceneManager } from '../core/ui/SceneManager';
import { UIManager } from '../core/ui/UIManager';
import { assign } from '../engine/assign';
import { ShownTab } from '../widgets/TabRender';
import { BagChangeCommand, BagController, BagInfoCommand } from './bag/BagCommands';
import { BagData } from './bag/BagData';
import { reportLevel, reportPower } from './channel';
import { EquipController, EquipInfoCommand, EquipOffCommand, EquipOnCommand } from './equip/EquipCommands';
import { EquipData } from './equip/EquipData';
import { HeroInfoCommand, RoleController } from './hero/HeroCommands';
import type { HeroVo } from './hero/HeroVo';
import { FormationController, FormationOnCommand, TacticalInfoCommand } from './lineUp/FormationCommands';
import { TacticalInfoEvent } from './lineUp/FormationEvents';
import { lineUpOf } from './lineUp/LineUpData';
import { RoleData } from './RoleData';
import { RecruitController } from './recruit/RecruitCommands';
import { RecruitInfoEvent } from './recruit/RecruitEvents';
import { currencies } from './roleFields';

/** The `goods_type` of goods that have no records, only an amount. */
const PLAIN_GOODS = 1;
/** The tab of the activity window whose draws show their gains themselves. */
const DRAWS_TAB = 3;

/** Heroes and equipment that are gone leave the player's lists. New ones come by messages of their own. */
function removeGone({ type, pid, number }: ResourceChange): undefined {
  if (number === 0 && type === 'equip') EquipData.instance.delEquip(Number(pid));
  if (number === 0 && type === 'hero') RoleData.instance.delHero(Number(pid));
  BagData.instance.setNote();
}

const askForFormations = () => MvcEventDispatcher.dispatch(CORE, new TacticalInfoEvent());
const askForGuests = () => MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitInfoEvent());

/** The player's record, heroes, line-up, equipment, bag and recruitment. */
export const player = feature({
  controllers: [
    RoleController,
    FormationController,
    EquipController,
    BagController,
    RecruitController,
    controller(
      CORE,
      BagChangeCommand,
      BagInfoCommand,
      HeroInfoCommand,
      EquipInfoCommand,
      EquipOnCommand,
      EquipOffCommand,
      FormationOnCommand,
      TacticalInfoCommand,
    ),
  ],
  reached: {
    [Conditions.level]: () => RoleData.instance.level,
    [Conditions.vip]: () => RoleData.instance.vip,
    // `dungeonId` is the next stage, so the last one that was won is one lower.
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
    hero: removeGone,
    equip: removeGone,
    /** Testers can jump to another stage. */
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
    // Only plain goods have a field in the player's record. The server names other things, too.
    if (GoodsDefinition.instance.find(code)?.goods_type !== PLAIN_GOODS) return undefined;
    const role = RoleData.instance as Record<string, any>;
    const before = role[code] ?? 0;
    role[code] = total;
    return before;
  },
  hidesGains: () =>
    SceneManager.instance.isFighting ||
    (ShownTab.instance.curIdx === DRAWS_TAB && UIManager.instance.hasModule(UI_ID_HUODONG)),
  lineUp: (heroes, stage) => lineUpOf(heroes as HeroVo[], stage),
  levelRises: reportLevel,
  powerTold: reportPower,
  worn: { 1: (hero, slot) => EquipData.instance.getHeroEquip(hero, slot) },
  mainBuilt() {
    const role = RoleData.instance;
    role.startNoteWatch();
    // Red dots of heroes also depend on things in the bag.
    BindUtil.bindSetter(role.setNote, BagData.instance, 'update', role);
    BindUtil.bindSetter(role.setNote, EquipData.instance, 'update', role, true);
    EquipData.instance.startNoteWatch();
  },
  dayFirstSeen: () => RoleData.instance.raiseDailyMarks(),
  newDay() {
    RoleData.instance.worships = [];
  },
  afterNewDay: () => RoleData.instance.updateInfo++,
  /** The server sends everything again, so heroes and goods that are gone by now have to leave the lists first. */
  linkRestored({ pid, roleid, dungeonId, level, exp }) {
    const [role, equips] = [RoleData.instance, EquipData.instance];
    assign(role, { pid, roleid, dungeonId, level, exp });
    role.heroList.length = equips.equipList.length = 0;
    equips.hasInit = false;
    if (isOpen(Functions.tavern)) askForGuests();
    if (isOpen(Functions.lineUp)) askForFormations();
  },
  signOut() {
    // The server sends only the amounts that the next player has, so the header has to hear that all others are 0.
    assign(RoleData.instance, currencies, { power: 0 });
  },
});
