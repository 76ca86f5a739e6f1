import { WarData } from '../../battle/WarData';
import { Functions } from '../../config/functions';
import { FunVo } from '../../config/tables/FunDefinition';
import { WarType } from '../../config/wars';
import { SCENE_ID_MAIN, SCENE_ID_WAR, UI_ID_FORMATION } from '../../core/constants';
import { isOpen, mayEnter } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { SceneManager } from '../../core/ui/SceneManager';
import { inMiddle, lacquer, redDot, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIManager } from '../../core/ui/UIManager';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label, richLabel } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { frameOf } from '../../widgets/goods/itemCells';
import { FigureBoard } from '../../widgets/heroes/FigureBoard';
import { FigurePlace } from '../../widgets/heroes/FigurePlace';
import {
  FormationFightRender,
  FormationSubRender,
  frontAt,
  lineUpField,
  reserveAt,
  spreadRows,
} from '../../widgets/heroes/lineUpField';
import { RoleCountryPanel } from '../../widgets/heroes/RoleCountryPanel';
import { Module } from '../../widgets/Module';
import { visit } from '../../widgets/visit';
import type { HeroVo } from '../hero/HeroVo';
import { gainOfTeam } from '../hero/teamGrowth';
import { canRaiseTeam, raiseTeam } from '../hero/teamUp';
import { RoleData } from '../RoleData';
import { choosePlace } from './choosePlace';
import { FormationData, isPlaceOpen } from './FormationData';
import { FormationChangePosEvent } from './FormationEvents';
import { Joiners } from './joiners';
import { nextGate } from './LineUpData';
import { OutlookData } from './OutlookData';
import { casts, nextRiddle } from './riddles';
import { LAST_FRONT, MOST_IN_FRONT, reserveGates } from './rules';

/** Names the next foe, and the order that helps. This note takes the room of the reserve while no hero stands there. */
const warningPart = lacquer(
  'warning',
  { x: 8, y: 196, width: 196, height: 92, touchEnabled: false, touchChildren: false },
  image('foeFrame', { x: 8, y: 14, width: 64, height: 64 }),
  image('foePic', { x: 8, y: 14, width: 64, height: 64 }),
  richLabel('foeWords', { look: 'note', size: 19, x: 78, y: 12, width: 114 }),
);

/** The note about the next foe in one line below the places. It is used once there are heroes in reserve. */
const hintPart = lacquer(
  'hint',
  { x: 8, y: 974, width: 396, height: 40, touchEnabled: false, touchChildren: false },
  image('hintFrame', { x: 4, y: 4, width: 32, height: 32 }),
  image('hintPic', { x: 4, y: 4, width: 32, height: 32 }),
  label('hintWords', { look: 'note', size: 19, x: 44, y: 10, width: 344, fit: true }),
);

const FormationSetPanelSkin = skin(
  'FormationSetPanelSkin',
  SCREEN,
  lineUpField,
  warningPart,
  inMiddle(
    1136,
    each('subRend', 4, (k) => part(FormationSubRender)(reserveAt(k))),
    each('pos', 7, (k) => part(FormationFightRender)(frontAt(k))),
    button('countryBtn', { x: 412, y: 886, width: 112, kind: 'second', textSize: 22 }),
    button('btn', { x: 528, y: 886, width: 104, textSize: 22 }, redDot('btnNote')),
    image({ source: 'kit_json.pill', x: 410, y: 966, width: 222, height: 38 }),
    label('note', { look: 'note', size: 18, x: 418, y: 974, width: 206, align: 'center', fit: true }),
    hintPart,
    button('goBtn', { kind: 'claim', x: 8, y: 966, width: 396, height: 56, textSize: 20 }),
  ),
);

/** Fights the boss of the next stage at once. If the player can't fight now, the main screen opens and says why. */
function challenge(): void {
  const { isGuajTime, level, nowBattleVo } = RoleData.instance;
  if (isGuajTime > 0 || level < (nowBattleVo?.player_level ?? 0)) visit(`0,${SCENE_ID_MAIN}`);
  else {
    WarData.instance.warType = WarType.TYPE1;
    SceneManager.instance.showScene(SCENE_ID_WAR);
  }
}

/** A team that could gain at least this share of its power should grow before the fight. */
const LEAST_GROWTH = 0.15;
function growthAhead(): number {
  const gain = canRaiseTeam() ? Math.floor(gainOfTeam()) : 0;
  return gain >= RoleData.instance.power * LEAST_GROWTH ? gain : 0;
}

/** The places of the line-up. The player drags heroes from one to another. */
export class FormationSetPanel extends skinned(UIPanel, FormationSetPanelSkin) {
  private board!: FigureBoard<FigurePlace<HeroVo>>;
  private places: FigurePlace<HeroVo>[] = [];
  /** Power that the team could gain before the next fight. */
  private growth = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.lb0.text = getLanguage(1001201 /* 前排 */);
    this.lb1.text = getLanguage(1001220 /* 后排 */);
    this.lb2.text = getLanguage(1001202 /* 援军 */);
    this.note.text = getLanguage(1009215 /* 点英雄换人，拖动… */);
    this.btn.text = getLanguage(1001204 /* 阵法 */);
    this.countryBtn.text = getLanguage(1001222 /* 国家加成 */);
    for (let k = 0; k < LAST_FRONT; k++) this[`pos${k}`].front = k + 1;
    this.places = [...this.fronts, ...this.reserves];
    for (const [k, place] of this.places.entries()) {
      place.label = `dragUnit${k + 1}`;
      // Places further back lie below, so that no plume covers a name.
      this.grpMid.setChildIndex(place, 0);
    }
    spreadRows(this.grpMid);
    this.board = new FigureBoard(this, this.places, (from, to) => this.exchange(from, to));
    this.on(TAP, this.choose, this);
    this.countryBtn.on(TAP, () => RoleCountryPanel.instance.show());
    this.goBtn.on(TAP, () => (this.growth ? raiseTeam() : challenge()));
    this.btn.on(TAP, this.toFormations, this);
    this.display(RoleData.instance, ['noteChange'], this.showJoiner);
    this.hear(FormationData.instance, ['changePos'], () => this.fill());
    this.hear(RoleData.instance, ['update'], () => this.fill());
    this.hear(HongDianData.instance, ['update'], () => this.showNote());
    this.hear(OutlookData.instance, ['update'], () => this.showWarning());
  }

  override show(): void {
    this.fill();
    this.showNote();
    super.show();
  }

  private get fronts(): FormationFightRender[] {
    return Array.from({ length: LAST_FRONT }, (_, k) => this[`pos${k}`]);
  }
  private get reserves(): FormationSubRender[] {
    return Array.from({ length: 4 }, (_, k) => this[`subRend${k}`]);
  }

  private get standing(): number {
    return this.fronts.filter(({ vo }) => vo).length;
  }
  private get isFull(): boolean {
    return this.standing >= MOST_IN_FRONT;
  }
  /** The function that has to open before one more hero can stand in front. Undefined if none has to. */
  private get gate(): number | undefined {
    const gate = nextGate(this.standing);
    return this.isFull || isOpen(gate) ? undefined : gate;
  }

  private fill(): void {
    this.board.fill(this.places.map((_, k) => RoleData.instance.getFightUnit(k + 1)));
    const isTaken = this.isFull || !!this.gate;
    for (const place of this.fronts) place.spare = isTaken && !place.vo;
    for (const [k, place] of this.reserves.entries()) place.lock.visible = !isPlaceOpen(LAST_FRONT + 1 + k);
    this.showWarning();
  }

  private showWarning(): void {
    const riddle = nextRiddle();
    // A team that will win anyway needn't grow first.
    this.growth = riddle?.isSolved && riddle.missing ? growthAhead() : 0;
    const isReady = this.growth > 0 || !!riddle?.isReady;
    const isFree = !this.reserves.some(({ vo }) => vo);
    this.goBtn.visible = isReady;
    const isMissing = !!riddle && !isReady && riddle.missing !== undefined;
    this.warning.visible = isMissing && isFree;
    this.hint.visible = isMissing && !isFree;
    for (const { vo, spells } of [...this.fronts, ...this.reserves])
      spells.text = riddle?.isOfSpells && vo && casts(vo) ? getLanguage(1001142 /* 法术 */) : '';
    // Heroes in reserve who would help against the next foe stand in the light.
    const wants = riddle?.isSolved ? undefined : riddle?.wants;
    for (const place of this.reserves) place.lit = !!place.vo && !!wants?.(place.vo);
    if (!riddle) return;
    const { leader, note } = riddle;
    this.goBtn.text = this.growth ? getLanguage(1014200 /* 好阵！先全队提升… */, this.growth) : note;
    this.foeFrame.source = this.hintFrame.source = frameOf(leader.quality);
    this.foePic.source = this.hintPic.source = `${leader.pic}_png`;
    this.foeWords.markup = note;
    // After the first defeat a joke about the foe says more than the clue.
    this.hintWords.text = RoleData.instance.fooled === 1 && !riddle.isSolved ? riddle.lost : note.replaceAll('\n', '');
  }

  private showJoiner(): void {
    const place = Joiners.instance.best?.place;
    for (const [k, one] of [...this.fronts, ...this.reserves].entries()) one.note.visible = k + 1 === place;
  }

  /** Lets the player choose a hero for the tapped place. If the place is closed, a message tells when it opens. */
  private choose({ target }: Touch): void {
    const place = closest(target, FigurePlace);
    const at = place ? this.places.indexOf(place as FigurePlace<HeroVo>) + 1 : 0;
    if (!at || this.board.hasMoved) return;
    const { vo } = this.places[at - 1];
    if (!vo && at <= LAST_FRONT && (this.isFull || this.gate)) this.tellToDrag();
    else if (vo || at <= LAST_FRONT || mayEnter(reserveGates[at])) choosePlace(at, vo?.heroId, true);
  }

  /** Tells that heroes in front can move to this free place, though no new hero can come. */
  private tellToDrag(): void {
    const stages = this.gate ? RoleData.instance.stagesTo(FunVo.getFunValue(this.gate)) : 0;
    const says = stages ? 1018421 /* 把英雄拖到这里可… */ : 1010902 /* 前排后排最多站六… */;
    ErrorCode.addLanguage(getLanguage(says, stages));
  }

  private showNote(): void {
    this.btnNote.visible = FormationData.instance.setNote();
    this.btn.locked = !isOpen(Functions.formations);
  }

  /** Asks the server to exchange two places. If the rules forbid it, a message says why. */
  private exchange(from: FigurePlace<HeroVo>, to: FigurePlace<HeroVo>): boolean {
    const [origin, target] = [from, to].map((place) => this.places.indexOf(place) + 1);
    if (origin > LAST_FRONT && target <= LAST_FRONT && !to.vo && this.isFull) {
      ErrorCode.addCode(Codes.frontFull);
      return false;
    }
    if (!FormationData.instance.panduan(target, origin)) return false;
    MvcEventDispatcher.dispatch(
      UI_ID_FORMATION,
      new FormationChangePosEvent({ heroPid: from.vo!.id, fromId: origin, toId: target }),
    );
    return true;
  }

  private toFormations(): void {
    if (!mayEnter(Functions.formations)) return;
    Module.curIdx = 1;
    UIManager.instance.showUI(UI_ID_FORMATION);
  }
}
