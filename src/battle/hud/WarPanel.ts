import { getRewards } from '../../config/formats/rewards';
import { Functions } from '../../config/functions';
import { Wars, WarType } from '../../config/wars';
import { Common } from '../../core/Common';
import { POP_ID_COUNTRY_WARRESULT, POP_ID_WARRESULT, SCENE_ID_WAR } from '../../core/constants';
import { isOpen, mayEnter } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { SocketService } from '../../core/net/SocketService';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { SCREEN } from '../../core/ui/style';
import { UIComponent, UIPanel } from '../../core/ui/UIComponent';
import { CountryWarData } from '../../country/war/CountryWarData';
import { type Component, TAP } from '../../engine/component';
import { button, group, image, label } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { skin, skinned } from '../../engine/skin';
import { tween } from '../../engine/tween';
import { GuidePanel2 } from '../../mainscene/tutorial/GuidePanel2';
import { RoleData } from '../../player/RoleData';
import { iconOf } from '../../widgets/goods/itemCells';
import { exitWar } from '../exit';
import { WarData } from '../WarData';
import { WarExitEvent } from '../WarEvents';
import { CountryWarFightList } from './CountryWarFightList';
import { BOARD_HEIGHT, lordBoard } from './LordBoard';
import { sides } from './Sides';
import { WarBossHp } from './WarBossHp';

/** Stages of the campaign that can't be left before their end. */
const FIRST_STAGES = 20;
const SKIP_AFTER = 3600;

/** Top of the parts below the player's bar. Fights between players have no such bar. */
const UNDER_BAR = 62;
/** Top of the controls, and their top if the channel covers the lower edge of the screen. */
const CONTROLS = [910, 850];
const STRIP_OFFSETS = [220, 160];
const BOSS_BAR = { x: 342, y: [54, 100], from: 542 };

const WarPanelSkin = skin(
  'WarPanelSkin',
  { ...SCREEN, touchThrough: true },
  group('grpMid', {}),
  group('upper', { touchChildren: false }),
  sides('pvp'),
  group(
    'controls',
    { x: 0, y: CONTROLS[0] },
    group(
      'clock',
      { touchChildren: false },
      image({ source: '3_json.clock', x: 272, y: -856 }),
      label('timeLb', {
        look: 'value',
        x: 280,
        y: -849,
        width: 80,
        height: 50,
        align: 'center',
        verticalAlign: 'middle',
      }),
    ),
    lordBoard('fitGroup'),
    button('passBtn', { kind: 'plain', up: '3_json.skip', x: 532, width: 72, height: 96 }),
    group('corner', {}, button('exitBtn', { kind: 'plain', up: 'kit_json.back', x: 14, y: 37 })),
  ),
);

/** The controls of a fight: clock, the lord's beasts, both sides' health, and the ways out. */
export class WarPanel extends skinned(UIPanel, WarPanelSkin) {
  private bossHp?: WarBossHp;
  private fightList?: CountryWarFightList;
  /** Parts that kinds of fights have laid over the field, by kind. */
  private overlays = new Map<number, Component>();

  protected override childrenCreated(): void {
    super.childrenCreated();
    const battle = WarData.instance;
    this.exitBtn.on(TAP, () => this.leave());
    this.passBtn.on(TAP, () => this.skip());
    this.hear(battle, ['mainSkillIdChange'], () => this.fitGroup.showRest());
    this.hear(battle, ['mainEnergyChange'], () => this.showEnergy());
    this.hear(battle, ['totalTimeChange'], () => this.showTime());
    this.hear(battle, ['bossHpChange'], () => this.showBoss());
    this.hear(battle, ['bossInfoChange'], () => this.showSides());
    this.hear(battle, ['pvpHpChange'], () => this.pvp.showHurt());
    this.hear(battle, ['warEndChange'], () => this.end());
    this.hear(CountryWarData.instance, ['warStart'], () => this.fightList?.show());
    this.showEnergy();
    this.showSides();
  }

  /** Prepares the controls for a new fight. */
  override show(): void {
    const battle = WarData.instance;
    const { warType, isView, isPvp } = battle;
    const isDuel = warType === Wars.warDuel;
    const isPeak = warType === Wars.peak;
    this.controls.touchChildren = true;
    this.controls.visible = !isView || isDuel || isPeak || warType === WarType.TYPEd1;
    this.exitBtn.visible = RoleData.instance.dungeonId > FIRST_STAGES && !isPeak;
    this.exitBtn.y = isDuel ? -100 : 37;
    this.exitBtn.up = isDuel ? '3_json.leave' : 'kit_json.back';
    this.passBtn.visible = false;
    this.fitGroup.visible = this.controls.visible && isOpen(Functions.beasts) && !isDuel && warType !== WarType.TYPEd1;
    this.clock.visible = !isView || isPeak;
    // Removes the time of the last fight until the server sends the new one.
    this.timeLb.text = '';
    this.pvp.visible = isPvp;
    this.bossHp?.removeFromParent();
    // Ends what was going on in the last fight.
    super.show();
    if (warType === WarType.TYPE1 && isOpen(Functions.skippingBosses))
      this.after(SKIP_AFTER, () => {
        this.passBtn.visible = true;
        this.passBtn.locked = !isOpen(Functions.skipping);
      });
    this.showDuels(isDuel);
    this.showOverlay();
    if (!isPvp && this.controls.visible) battle.mainSkillIdx = 0;
    if (isPvp || this.controls.visible) this.fitGroup.show();
    this.tellStory();
  }

  reset(): void {
    this.controls.visible = this.pvp.visible = false;
    this.bossHp?.removeFromParent();
    this.rest();
  }

  /** The clock stays at the upper edge, the lord's board at the lower one; the way out of a duel is above its list. */
  override onResizePanel(): void {
    super.onResizePanel();
    const isLifted = Number(!!globalThis.isOrnPfWidth);
    this.controls.y = CONTROLS[isLifted];
    const foot = this.height - (isLifted && 60) - this.controls.y;
    const top = WarData.instance.isPvp ? 0 : UNDER_BAR;
    this.grpMid.y = this.upper.y = top;
    this.clock.y = 892 + top - this.controls.y;
    // A boss's bar lies at the top: the clock moves between it and the player's title.
    this.clock.x = top && -28;
    this.fitGroup.y = foot - BOARD_HEIGHT;
    this.passBtn.y = foot - 114;
    this.corner.y = WarData.instance.warType === Wars.warDuel ? foot - 170 : UNDER_BAR - this.controls.y;
  }

  private showDuels(isDuel: boolean): void {
    if (!isDuel) {
      this.fightList?.removeFromParent();
      return;
    }
    this.fightList ??= new CountryWarFightList();
    this.fightList.y = Common.instance.stageHeight - STRIP_OFFSETS[Number(!!globalThis.isOrnPfWidth)];
    this.addChildAt(this.fightList, 0);
    this.fightList.show();
    // Loads the result's pictures now, so that they are there when the fight ends.
    void resources.load([POP_ID_WARRESULT, POP_ID_COUNTRY_WARRESULT]);
  }

  /** Shows the part that this kind of fight lays over the field, such as the ranking of a boss. */
  private showOverlay(): void {
    const { warType, war } = WarData.instance;
    for (const old of [...this.grpMid.children]) {
      if (old instanceof UIComponent) old.hide();
      else old.removeFromParent();
    }
    const overlay = this.overlays.get(warType) ?? war.overlay?.();
    if (!overlay) return;
    this.overlays.set(warType, overlay);
    this.grpMid.addChild(overlay);
    if (overlay instanceof UIComponent) overlay.show();
  }

  /** Tells the stage's story first, if there is one. The fight goes on after it. */
  private tellStory(): void {
    const battle = WarData.instance;
    const stage = RoleData.instance.nowBattleVo;
    if (battle.warType !== WarType.TYPE1 || !stage?.story_id) return;
    battle.duihuaNum = 1;
    battle.pause = true;
    battle.pauseChange++;
    GuidePanel2.instance.play(stage);
  }

  private leave(): void {
    this.clearTimeout();
    RoleData.instance.autoFight = false;
    if (WarData.instance.isView) exitWar();
    else MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarExitEvent());
  }

  private skip(): void {
    if (!mayEnter(Functions.skipping)) return;
    this.clearTimeout();
    SocketService.instance.send(RmList.WAR_PASS);
    WarData.instance.isPast1 = true;
  }

  private showEnergy(): void {
    if (this.controls.visible) this.fitGroup.showEnergy();
  }

  private showTime(): void {
    const battle = WarData.instance;
    battle.totalTime = Math.max(0, battle.totalTime);
    // A wave's number stands on a line of its own.
    const wave = battle.warType === Wars.expedition ? `${getLanguage(1001604 /* 第{0}关 */, battle.warRound)} ` : '';
    this.timeLb.size = wave ? 19 : 24;
    this.timeLb.text = wave + TimeUtil.format(battle.totalTime);
  }

  private showSides(): void {
    if (this.pvp.visible) this.pvp.show();
    this.fitGroup.skillList.dataProvider = WarData.instance.atkInfo.lordSkills;
  }

  private showBoss(): void {
    const { warType, isPvp } = WarData.instance;
    if (warType <= 0 || isPvp) return;
    this.bossHp ??= new WarBossHp();
    if (!this.bossHp.parent) {
      this.bossHp.position.set(BOSS_BAR.from, BOSS_BAR.y[Number(!!globalThis.isOrnPfWidth)]);
      this.upper.addChild(this.bossHp);
      tween<WarBossHp>(this.bossHp).to({ x: BOSS_BAR.x }, 120);
    }
    this.bossHp.update();
  }

  /** Called when the player can't give further commands. */
  private end(): void {
    this.controls.touchChildren = false;
    // The pictures of the result, and of what was won, load while the winners cheer.
    void resources.load([POP_ID_WARRESULT, ...getRewards(WarData.instance.resultData?.rewards).map(iconOf)]);
  }
}
