import { CORE, SCENE_ID_WAR, UI_ID_HUODONG, UI_ID_RECRUIT } from '../core/constants';
import { feature, isOpen, type ResourceChange } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { SceneManager } from '../core/ui/SceneManager';
import { UIManager } from '../core/ui/UIManager';
import { ShownTab } from '../widgets/TabRender';
import { BagChangeCommand, BagController, BagInfoCommand } from './bag/BagCommands';
import { BagData } from './bag/BagData';
import { BagChangeEvent, BagInfoEvent } from './bag/BagEvents';
import { EquipController, EquipInfoCommand, EquipOffCommand, EquipOnCommand } from './equip/EquipCommands';
import { EquipData } from './equip/EquipData';
import { EquipInfoEvent, EquipOffEvent, EquipOnEvent } from './equip/EquipEvents';
import { FormationController, FormationOnCommand, TacticalInfoCommand } from './formation/FormationCommands';
import { FormationOnEvent, TacticalInfoEvent } from './formation/FormationEvents';
import { HeroInfoCommand, RoleController } from './hero/HeroCommands';
import { HeroInfoEvent } from './hero/HeroEvents';
import { RoleData } from './RoleData';
import { RecruitController } from './recruit/RecruitCommands';
import { RecruitInfoEvent } from './recruit/RecruitEvents';

const LINE_UP = 17;
const TAVERN = 52;
/** The tab of the activity window whose draws fly by themselves. */
const DRAWS = 3;

/** Heroes and equipment are told of when they come, in their own ways. */
function takeThing(change: ResourceChange): undefined {
  BagData.instance.changeBag(change);
}

/** What the server tells only when asked, for the red dots of the main screen. */
function askForRest(): void {
  if (isOpen(TAVERN)) MvcEventDispatcher.dispatch(UI_ID_RECRUIT, new RecruitInfoEvent());
  if (isOpen(LINE_UP)) MvcEventDispatcher.dispatch(CORE, new TacticalInfoEvent());
}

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
  ],
  pushes: { BagChangeEvent, BagInfoEvent, HeroInfoEvent, EquipInfoEvent },
  controllers: () => [
    RoleController.instance,
    FormationController.instance,
    EquipController.instance,
    BagController.instance,
    RecruitController.instance,
  ],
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
    lord_exp({ number }) {
      const { exp } = RoleData.instance;
      RoleData.instance.exp = number;
      return exp;
    },
  },
  otherResource(code, total) {
    const role = RoleData.instance as Record<string, any>;
    const before = role[code] ?? 0;
    role[code] = total;
    return before;
  },
  hidesGains: () =>
    SceneManager.instance.nowSceneId === SCENE_ID_WAR ||
    (ShownTab.instance.curIdx === DRAWS && UIManager.instance.hasModule(UI_ID_HUODONG)),
  worn: { 1: (hero, slot) => EquipData.instance.getHeroEquip(hero, slot) },
  firstLook: askForRest,
  dayFirstSeen: () => RoleData.instance.raiseDailyMarks(),
  newDay() {
    RoleData.instance.worships = [];
  },
  afterNewDay: () => RoleData.instance.updateInfo++,
  linkLost() {
    RoleData.instance.upHeroId = 0;
  },
  /** The server tells of everything again. Who or what is gone meanwhile must not stay. */
  linkRestored({ pid, roleid, dungeonId, level, exp }) {
    const [role, equips] = [RoleData.instance, EquipData.instance];
    Object.assign(role, { pid, roleid, dungeonId, level, exp });
    role.heroList.length = equips.equipList.length = 0;
    equips.hasInit = false;
    askForRest();
  },
  signOut() {
    const [role, bag, equips] = [RoleData.instance, BagData.instance, EquipData.instance];
    role.heroList.length = bag.itemList.length = bag.debrisList.length = equips.equipList.length = 0;
    role.power = 0;
    role.hasInit = equips.hasInit = false;
  },
});
