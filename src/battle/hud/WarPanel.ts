import { getRewards } from '../../config/formats/rewards';
import { Functions } from '../../config/functions';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { Wars, WarType } from '../../config/wars';
import { MovieClip } from '../../core/anim/MovieClip';
import { Common } from '../../core/Common';
import { POP_ID_COUNTRY_WARRESULT, POP_ID_WARRESULT, SCENE_ID_WAR } from '../../core/constants';
import { askFeatures, isOpen, mayEnter } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { RmList } from '../../core/net/RmList';
import { SocketService } from '../../core/net/SocketService';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { SCREEN } from '../../core/ui/style';
import { UIComponent, UIPanel } from '../../core/ui/UIComponent';
import { CountryWarData } from '../../country/war/CountryWarData';
import { type Component, closest, TAP, type Touch } from '../../engine/component';
import type { Image } from '../../engine/image';
import { button, group, image, label, list } from '../../engine/kit';
import { row } from '../../engine/layouts';
import { platform } from '../../engine/platform';
import { resources } from '../../engine/resources';
import { bundle, skin, skinned } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { iconOf } from '../../widgets/goods/itemCells';
import { setHero1 } from '../../widgets/heroes/heroCells';
import { endAutoFights } from '../autoFights';
import { exitWar } from '../exit';
import { WarData } from '../WarData';
import { WarExitEvent, WarMainSkillEvent } from '../WarEvents';
import type { PlayerInfoVo } from '../WarReportVo';
import { CountryWarFightList } from './CountryWarFightList';
import { AUTO, MainSkillRender } from './MainSkillRender';
import { WarBossHp } from './WarBossHp';

/** Stages of the campaign that can't be left before their end. */
const FIRST_STAGES = 20;
const SKIP_AFTER = 3600;

/** Top of the parts below the player's bar. Fights between players have no such bar. */
const UNDER_BAR = 62;
/** Height of the lord's board, at the lower edge. */
const BOARD_HEIGHT = 168;
/** Top of the controls, and their top if the channel covers the lower edge of the screen. */
const CONTROLS = [910, 850];
const STRIP_OFFSETS = [220, 160];
const BOSS_BAR = { x: 342, y: [54, 100], from: 542 };
/** Milliseconds in which the parts at the top fade out, or in again. */
const SETTING_TIME = 160;
/** Milliseconds for which these parts stay away while a skill is announced. */
const ANNOUNCING_TIME = 900;
const ENERGY_WIDTH = 306;
/** Width of a full health bar, and the smaller scale at which it is drawn. */
const HEALTH_WIDTH = 203;
const HEALTH_SCALE = 148 / HEALTH_WIDTH;

/** The leader of a side: face, name, level, and the health of the whole side. */
const side = <K extends '0' | '1'>(k: K) => {
  const isFoe = k === '1';
  const x = isFoe ? 394 : 84;
  const face = { x: isFoe ? 556 : 12, y: 12, width: 72, height: 72 };
  const align = isFoe ? 'left' : 'right';
  return bundle(
    image({ source: 'kit_json.lacquer', x: isFoe ? 388 : 40, y: 16, width: 212, height: 66 }),
    label(`nameLb${k}`, { look: 'count', x: x + (isFoe ? 8 : 44), y: 23, width: 106, align, fit: true }),
    label(`lvLb${k}`, { look: 'note', x: x + (isFoe ? 122 : 4), y: 23, width: 34, fit: true }),
    image({ source: 'kit_json.track', x: x + 1, y: 49, width: 154, height: 24 }),
    group(
      `health${k}`,
      { x: x + 4, y: 53, scaleX: HEALTH_SCALE },
      image(`hp${k}`, { source: isFoe ? '3_json.3_11' : '3_json.3_14', width: HEALTH_WIDTH, height: 16 }),
    ),
    image(`maskPic${k}`, face),
    image(`pic${k}`, face),
  );
};

const WarPanelSkin = skin(
  'WarPanelSkin',
  { ...SCREEN, touchThrough: true },
  group('grpMid', {}),
  group('upper', { touchChildren: false }),
  group('pvp', { touchChildren: false }, side('0'), side('1')),
  group(
    'group as controls',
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
    group(
      'fitGroup',
      {},
      image('board', { source: '3_json.board', width: 640, height: BOARD_HEIGHT + 4, y: -4 }),
      image({ source: 'kit_json.track', x: 163, y: 20, width: 314, height: 28, touchEnabled: false }),
      image('mainBar', { source: 'kit_json.fillGold', x: 167, y: 26, width: 0, height: 16, touchEnabled: false }),
      label('mainBarLb', { look: 'count', x: 240, y: 21, width: 160, align: 'center', touchEnabled: false }),
      list('skillList', { x: 155, y: 64, layout: row({ hgap: 4 }), itemRenderer: () => MainSkillRender }),
      button('autoBtn', { kind: 'plain', up: '3_json.autoOff', x: 36, y: 54, width: 72, height: 96 }),
    ),
    button('passBtn', { kind: 'plain', up: '3_json.skip', x: 532, width: 72, height: 96 }),
    group('corner', {}, button('exitBtn', { kind: 'plain', up: 'kit_json.back', x: 14, y: 37 })),
  ),
);

/** The controls of a fight: clock, the lord's beasts, both sides' health, and the ways out. */
export class WarPanel extends skinned(UIPanel, WarPanelSkin) {
  private autoLight?: MovieClip;
  private bossHp?: WarBossHp;
  private fightList?: CountryWarFightList;
  /** Whether the player is being asked about leaving. */
  private isAsking = false;
  /** Parts that kinds of fights have laid over the field, by kind. */
  private overlays = new Map<number, Component>();

  protected override childrenCreated(): void {
    super.childrenCreated();
    const battle = WarData.instance;
    this.exitBtn.on(TAP, () => this.askToLeave());
    this.passBtn.on(TAP, () => this.skip());
    this.autoBtn.on(TAP, () => this.switchAuto(true));
    this.skillList.on(TAP, this.cast, this);
    this.hear(battle, ['mainSkillIdChange'], () => this.showRest());
    this.hear(battle, ['mainEnergyChange'], () => this.showEnergy());
    this.hear(battle, ['totalTimeChange'], () => this.showTime());
    this.hear(battle, ['bossHpChange'], () => this.showBoss());
    this.hear(battle, ['bossInfoChange'], () => this.showSides());
    this.hear(battle, ['pvpHpChange'], () => this.showHurt());
    this.hear(battle, ['warEndChange'], () => this.end());
    this.hear(battle, ['skillNameChange'], () => this.stepAside());
    this.hear(CountryWarData.instance, ['warStart'], () => this.fightList?.show());
    this.showEnergy();
    this.showSides();
  }

  /** Whether the board with the lord's beasts is on show. */
  get hasBoard(): boolean {
    return this.fitGroup.visible;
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
    for (const part of this.sky) {
      stopTweens(part);
      part.alpha = 1;
    }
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
    if (isPvp || this.controls.visible) this.showAuto(isPvp || platform.storage.get(AUTO) !== '0');
    this.tellStory();
  }

  reset(): void {
    this.controls.visible = this.pvp.visible = false;
    this.bossHp?.removeFromParent();
    this.forgetQuestion();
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
    for (const popup of [POP_ID_WARRESULT, POP_ID_COUNTRY_WARRESULT]) void resources.loadGroup(popup);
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
    if (!askFeatures('tellStory', stage)) battle.pause = false;
  }

  /** Leaves the fight. If the player would lose what the fight has cost, the player is asked before. */
  private askToLeave(): void {
    const { war } = WarData.instance;
    const goesOn = () => WarData.instance.isOn && !WarData.instance.warEnd;
    this.isAsking = !!war.costs && goesOn();
    const question = () => (goesOn() ? getLanguage(1008500 /* 现在离开，这一次… */) : undefined);
    if (this.isAsking) Alert.instance.show(question, () => this.leave());
    else this.leave();
  }
  private forgetQuestion(): void {
    if (this.isAsking) Alert.instance.hide();
    this.isAsking = false;
  }
  private leave(): void {
    this.clearTimeout();
    if (WarData.instance.warType === WarType.TYPE1) endAutoFights();
    else RoleData.instance.holdFights();
    if (WarData.instance.isView) exitWar();
    else MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarExitEvent());
  }

  private skip(): void {
    if (!mayEnter(Functions.skipping)) return;
    this.clearTimeout();
    SocketService.instance.send(RmList.WAR_PASS);
    WarData.instance.isPast1 = true;
  }

  private switchAuto(isOn: boolean): void {
    const { isPvp, warEnd } = WarData.instance;
    if (isPvp || warEnd) {
      ErrorCode.addCode(isPvp ? Codes.castsAlone : Codes.fightOver);
      return;
    }
    platform.storage.set(AUTO, isOn ? '1' : '0');
    this.showAuto(isOn);
    // Skills that are ready are cast at once.
    this.showEnergy();
  }

  /** Shows the automatic casts as a clip, in place of the button. */
  private showAuto(isOn: boolean): void {
    this.autoBtn.visible = !isOn;
    if (!isOn) {
      this.autoLight?.removeFromParent();
      return;
    }
    if (!this.autoLight) {
      this.autoLight = new MovieClip('autoBtn');
      this.autoLight.touchEnabled = true;
      this.autoLight.position.set(this.autoBtn.x + 30, this.autoBtn.y + 33);
      this.autoLight.on(TAP, () => this.switchAuto(false));
    }
    this.fitGroup.addChild(this.autoLight).gotoAndPlay('daiji');
  }

  private cast({ target }: Touch): void {
    const skill = closest(target, MainSkillRender);
    if (!skill) return;
    const { isFitting, warEnd, isPvp, mainEnergy = -1 } = WarData.instance;
    if (isFitting) ErrorCode.addCode(Codes.casting);
    else if (skill.isResting) return;
    else if (warEnd) ErrorCode.addCode(Codes.fightOver);
    else if (isPvp) ErrorCode.addCode(Codes.castsAlone);
    else if (skill.fury > mainEnergy) ErrorCode.addCode(Codes.noEnergy);
    else MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarMainSkillEvent({ id: skill.skillId }));
  }

  private showEnergy(): void {
    if (!this.controls.visible) return;
    const most = tuned(Tuning.lordEnergy);
    const energy = Math.min(most, WarData.instance.mainEnergy ?? 0);
    this.mainBarLb.text = `${energy}/${most}`;
    stopTweens(this.mainBar);
    tween<Image>(this.mainBar).to({ width: (ENERGY_WIDTH * energy) / most }, 100);
    for (const skill of this.skillList.cellsOf(MainSkillRender)) skill.setEnergyMc();
  }

  /** After a cast all skills rest a little, and the one that was cast rests longer. */
  private showRest(): void {
    for (const skill of this.skillList.cellsOf(MainSkillRender)) {
      skill.playCd0();
      if (skill.skillId === WarData.instance.mainSkillId) skill.playCd1();
    }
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
    const { atkInfo, defInfo, war } = WarData.instance;
    if (this.pvp.visible) {
      this.showSide('0', atkInfo, atkInfo.name);
      this.showSide('1', defInfo, defInfo.name || (war.foe?.() ?? ''));
    }
    this.skillList.dataProvider = atkInfo.lordSkills;
  }

  private showSide(k: '0' | '1', info: PlayerInfoVo, name: string): void {
    this[`nameLb${k}`].text = name;
    this[`lvLb${k}`].text = info.lv > 0 ? info.lv : '';
    setHero1(this[`pic${k}`], info.pictureId, this[`maskPic${k}`]);
    info.maxHp = info.hp;
    if (info.curHp && info.curHp > 0) info.hp = info.curHp;
    showHealth(this[`hp${k}`], info);
  }

  /** Called when a unit of a side was hurt or healed. */
  private showHurt(): void {
    const { atkInfo, defInfo, pvpChangeCamp, pvpChangeValue } = WarData.instance;
    const [info, bar] = pvpChangeCamp === 0 ? [atkInfo, this.hp0] : [defInfo, this.hp1];
    info.hp += pvpChangeValue;
    showHealth(bar, info);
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
    this.forgetQuestion();
    this.controls.touchChildren = false;
    if (WarData.instance.warEnd) this.clearSky();
    // The pictures of the result, and of what was won, load while the winners cheer.
    void resources.loadGroup(POP_ID_WARRESULT);
    for (const gift of getRewards(WarData.instance.resultData?.rewards)) void resources.load(iconOf(gift));
  }

  /** The parts in the area where skills and the end of the fight are announced. */
  private get sky(): Component[] {
    return [this.corner, this.clock, this.upper];
  }
  /** Hides the parts in the `sky`, to make room for the words that end a fight. */
  private clearSky(): void {
    for (const part of this.sky) {
      stopTweens(part);
      tween<Component>(part).to({ alpha: 0 }, SETTING_TIME);
    }
  }
  /**
   * Makes room for the hero who announces a great skill. In fights between players there is enough room. The player's
   * own heroes don't cover the boss's lives.
   */
  private stepAside(): void {
    const { isPvp, warEnd, skillCamp } = WarData.instance;
    if (isPvp || warEnd) return;
    for (const part of skillCamp === 0 ? [this.corner, this.clock] : this.sky) {
      stopTweens(part);
      tween<Component>(part).to({ alpha: 0 }, SETTING_TIME).wait(ANNOUNCING_TIME).to({ alpha: 1 }, SETTING_TIME);
    }
  }
}

function showHealth(bar: Image, { hp, maxHp }: PlayerInfoVo): void {
  bar.width = HEALTH_WIDTH * Math.min(1, Math.max(0, hp / (maxHp || 1)));
}
