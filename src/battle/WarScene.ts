import { Guides } from '../config/guides';
import { WarType } from '../config/wars';
import { CORE } from '../core/constants';
import { MvcEventDispatcher } from '../core/mvc/events';
import { RmList } from '../core/net/RmList';
import { SocketService } from '../core/net/SocketService';
import { Scene } from '../core/ui/Scene';
import { assign } from '../engine/assign';
import { single } from '../engine/single';
import { GuideData } from '../mainscene/tutorial/GuideData';
import { GuidePanel2 } from '../mainscene/tutorial/GuidePanel2';
import { RoleData } from '../player/RoleData';
import { endUnseen } from './exit';
import { WarPanel } from './hud/WarPanel';
import { WarLayer } from './stage/WarLayer';
import { WarData } from './WarData';
import { WarInfoEvent } from './WarEvents';

/** The scene of every fight. Behind the main screen it plays the idle fight, which never ends. */
export class WarScene extends Scene {
  static get instance(): WarScene {
    return single(WarScene);
  }

  private layer = new WarLayer();
  private panel = new WarPanel();
  /** The fight that is shown. */
  private shown = askedFor();

  constructor() {
    super();
    this.addChild(this.layer, this.panel);
  }

  /** Whether the player has chosen another fight, in a window above this one. */
  override get isAnother(): boolean {
    const { warType, warMode, warPid } = askedFor();
    return warType !== this.shown.warType || warMode !== this.shown.warMode || warPid !== this.shown.warPid;
  }

  /** Begins the fight of the present kind. */
  override create(): void {
    const [data, guide] = [WarData.instance, GuideData.instance];
    this.shown = askedFor();
    // Ends a talk that has begun on the last screen.
    if (data.warType !== WarType.TYPE0) guide.step = undefined;
    GuidePanel2.instance.hide();
    data.reset();
    guide.updateBol = RoleData.instance.guidePanelBol = false;
    if (data.warType === WarType.TYPE1) {
      const { dungeonId } = RoleData.instance;
      guide.isDungeonId2 = dungeonId === 2 && guide.isGuide(Guides.firstDraw);
      guide.isDungeonId6 = dungeonId === 6 && guide.isGuide(Guides.equipment);
    }
    this.layer.show();
    this.panel.show();
    this.begin();
  }

  private begin(): void {
    const battle = WarData.instance;
    if (!battle.isView) MvcEventDispatcher.dispatch(CORE, new WarInfoEvent({ isauto: false }));
    // If the server has to send the records first, the fight begins when they have come.
    else if (battle.war.begin) battle.war.begin(false);
    else if (battle.hasList) battle.warStart++;
  }

  override reset(): void {
    const battle = WarData.instance;
    // The player has left the fight through a notice, and may have chosen the next fight already.
    if (battle.isOn) {
      const next = askedFor();
      SocketService.instance.send(RmList.WAR_EXIT);
      assign(battle, this.shown);
      endUnseen();
      assign(battle, next);
    }
    battle.warEnd = battle.isStart = battle.isOn = false;
    this.removeFromParent();
    this.layer.reset();
    this.layer.stopWatcher();
    this.panel.reset();
  }
}

/** The values that tell one fight from another. */
function askedFor() {
  const { warType, warMode, warPid } = WarData.instance;
  return { warType, warMode, warPid };
}
