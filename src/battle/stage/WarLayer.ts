import { Wars, WarType } from '../../config/wars';
import { EffectUtil, type MultiMovieClip } from '../../core/anim/EffectUtil';
import { Common } from '../../core/Common';
import { BindUtil } from '../../core/mvc/data';
import { CountryWarData } from '../../country/war/CountryWarData';
import { Component } from '../../engine/component';
import { stopTweens, tween } from '../../engine/tween';
import { WarTopLayer } from '../hud/WarTopLayer';
import { WarHangUpCommand } from '../WarCommands';
import { WarData } from '../WarData';
import { MapBgPanel } from './MapBgPanel';
import { WarEffectLayer } from './WarEffectLayer';
import { WarUnitLayer } from './WarUnitLayer';

/**
 * Milliseconds that the foes wait and then slide into sight, while the player's side advances. `NEXT_SLIDE` is for
 * further waves.
 */
const SLIDE = [0, 1400];
const NEXT_SLIDE = [410, 1300];

/** Vertical place of the words that end a fight. */
const ENDING_Y = 568;

/** The stage of a fight: the field, the fighters, the effects and the announcements. */
export class WarLayer extends Component {
  private unitLayer = this.addChild(new WarUnitLayer());
  private effectLayer = this.addChild(new WarEffectLayer());
  private ground = this.addChildAt(this.effectLayer.ground, 0);
  private topLayer = this.addChild(new WarTopLayer());
  private watcherList = this.watch();
  private winLight?: MultiMovieClip;

  constructor() {
    super();
    this.touchThrough = true;
    const y = Math.floor((Common.instance.stageHeight - Common.instance.minHeight) / 2);
    for (const layer of [this.ground, this.unitLayer, this.effectLayer, this.topLayer]) layer.y = y;
    // A change of the data would begin a fight before the scene is shown, and the scene's own fight would follow at
    // once.
    this.stopWatcher();
  }

  /** Makes the views follow the playback. */
  private watch() {
    const [data, units, effects] = [WarData.instance, this.unitLayer, this.effectLayer];
    return [
      BindUtil.bindSetter(() => this.warReport(), data, 'warStart'),
      BindUtil.bindSetter(() => this.start(true), data, 'mapMove'),
      BindUtil.bindSetter((hit) => hit && effects.warHurt(hit), data, 'warHurt'),
      BindUtil.bindSetter((fid) => units.deadUnit(fid), data, 'deadUnit'),
      BindUtil.bindSetter(() => effects.skillChange(), data, 'skillChange'),
      BindUtil.bindSetter(() => effects.eftChange(), data, 'eftChange'),
      BindUtil.bindSetter(() => this.topLayer.skillChange(), data, 'skillNameChange'),
      BindUtil.bindSetter(() => units.stopChange(), data, 'stopChange'),
      BindUtil.bindSetter(() => units.warResultChange(), data, 'warResultChange'),
      BindUtil.bindSetter(() => data.pause || data.warEnd || units.warReport(), data, 'pauseChange'),
      BindUtil.bindSetter(() => this.warEndChange(), data, 'warEndChange'),
      BindUtil.bindSetter(() => this.topLayer.showCountryWarStart(), CountryWarData.instance, 'warStart'),
    ];
  }

  show(): void {
    this.unitLayer.show();
    for (const watcher of this.watcherList) watcher.watch();
    this.setMap();
  }

  /** Stops following the playback while the scene is hidden. */
  stopWatcher(): void {
    for (const watcher of this.watcherList) watcher.pause();
  }

  reset(): void {
    this.unitLayer.reset();
    this.topLayer.reset();
    this.effectLayer.reset();
    if (MapBgPanel.instance.parent === this) MapBgPanel.instance.hide();
    this.winLight?.destroy();
    this.winLight = undefined;
  }

  /** Shows the battlefield. The main screen has one of its own. */
  private setMap(): void {
    const { warType, war } = WarData.instance;
    if (warType === WarType.TYPE0) return;
    MapBgPanel.instance.show1(this, typeof war.map === 'function' ? war.map() : war.map);
  }

  /** Plays the fight from its beginning. The records of a watched fight are read again each time. */
  private warReport(): void {
    const battle = WarData.instance;
    this.reset();
    // The next fighter to fall may have the same number as the last one. Only a change of `deadUnit` is noticed.
    battle.deadUnit = 0;
    if (battle.isView) WarHangUpCommand.setReportList(battle.takeList());
    // The next loop of the idle fight needs the same figures again.
    if (battle.warType !== WarType.TYPE0) this.unitLayer.destroyUnitPool();
    this.unitLayer.warReport();
    this.unitLayer.show();
    this.start(false);
  }

  /** Slides the field in. A further wave comes onto an empty field. */
  private start(isFurther: boolean): void {
    const { isHangup, isPvp, warType } = WarData.instance;
    const units = this.unitLayer;
    this.setMap();
    if (!isHangup) MapBgPanel.instance.show();
    if (warType === Wars.warDuel) CountryWarData.instance.warStart++;
    if (isPvp || warType === WarType.TYPE0) return;
    const [wait, ms] = isFurther && units.isFurtherWave ? NEXT_SLIDE : SLIDE;
    stopTweens(units);
    units.x = 640;
    tween<WarUnitLayer>(units).wait(wait).to({ x: 0 }, ms);
  }

  private warEndChange(): void {
    const { warEnd, warType } = WarData.instance;
    if (!warEnd || warType === WarType.TYPE0) return;
    this.winLight?.destroy();
    const y = ENDING_Y + Math.floor(Common.instance.panelNum / 2);
    this.winLight = EffectUtil.showEftMulti('sfyf', 320, y, { parent: this });
    this.setChildIndex(this.winLight, 1);
  }
}
