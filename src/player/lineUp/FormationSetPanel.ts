/*
 * Shows the heroes in their places and turns a drag between two places into a request to exchange
 * them. The figure board calls `exchange`, which checks the rules and sends the event, but changes
 * no hero itself. The board is filled again from RoleData when the roles change or when
 * `changePos` goes up, which also happens after a refusal. Everything rests on one numbering: a
 * place's index in `places` plus 1 is its place number on the server.
 */
import { Functions } from '../../config/functions';
import { UI_ID_FORMATION } from '../../core/constants';
import { isOpen, mayEnter } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { inMiddle, redDot, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIManager } from '../../core/ui/UIManager';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import { FigureBoard } from '../../widgets/heroes/FigureBoard';
import type { FigurePlace } from '../../widgets/heroes/FigurePlace';
import { FormationFightRender, FormationSubRender, lineUpField } from '../../widgets/heroes/lineUpField';
import { RoleCountryPanel } from '../../widgets/heroes/RoleCountryPanel';
import { Module } from '../../widgets/Module';
import type { HeroVo } from '../hero/HeroVo';
import { RoleData } from '../RoleData';
import { FormationData, isPlaceOpen } from './FormationData';
import { FormationChangePosEvent } from './FormationEvents';
import { LAST_FRONT, MOST_IN_FRONT } from './rules';

/** Top left corners of the places: the first column has three, the second four, then comes the reserve. */
const frontAt = (k: number) => (k < 3 ? { x: 432, y: 360 + k * 200 } : { x: 224, y: 270 + (k - 3) * 200 });
/**
 * The four reserve places stand at y 270, 470, 670 and 870, level with the second column of the
 * front.
 */
const reserveAt = (k: number) => ({ x: 12, y: 270 + k * 200 });

const FormationSetPanelSkin = skin(
  'FormationSetPanelSkin',
  SCREEN,
  lineUpField,
  inMiddle(
    1136,
    each('subRend', 4, (k) => part(FormationSubRender)(reserveAt(k))),
    each('pos', 7, (k) => part(FormationFightRender)(frontAt(k))),
    button('countryBtn', { x: 440, y: 196, width: 160, kind: 'second' }),
    button('btn', { x: 440, y: 890, width: 160 }, redDot('btnNote')),
    image({ source: 'kit_json.pill', x: 410, y: 966, width: 222, height: 38 }),
    label('note', { look: 'note', size: 18, x: 418, y: 974, width: 206, align: 'center', fit: true }),
  ),
);

/** The places of the line-up. The player drags heroes from one to another. */
export class FormationSetPanel extends skinned(UIPanel, FormationSetPanelSkin) {
  private board!: FigureBoard<FigurePlace<HeroVo>>;
  private places: FigurePlace<HeroVo>[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.lb0.text = getLanguage(1001201 /* 前排 */);
    this.lb1.text = getLanguage(1001220 /* 后排 */);
    this.lb2.text = getLanguage(1001202 /* 援军 */);
    this.note.text = getLanguage(1001203 /* 拖动英雄可以调换… */);
    this.btn.text = getLanguage(1001204 /* 阵法 */);
    this.countryBtn.text = getLanguage(1001222 /* 国家加成 */);
    // `LAST_FRONT` has to agree with the number of `pos` parts in the skin, since the parts are
    // looked up by name here and in `fronts`.
    for (let k = 0; k < LAST_FRONT; k++) this[`pos${k}`].front = k + 1;
    // The order matters: the front comes first and the reserve after it, so that index plus 1
    // gives the place number. With seven places in front, `subRend0` has index 7 and is place 8.
    this.places = [...this.fronts, ...this.reserves];
    for (const [k, place] of this.places.entries()) {
      place.label = `dragUnit${k + 1}`;
      // Places further back lie below, so that no plume covers a name.
      this.grpMid.setChildIndex(place, 0);
    }
    // `fill` needs the board, so the listeners that call it are added after this line.
    this.board = new FigureBoard(this, this.places, (from, to) => this.exchange(from, to));
    this.countryBtn.on(TAP, () => RoleCountryPanel.instance.show());
    this.btn.on(TAP, this.toFormations, this);
    this.hear(FormationData.instance, ['changePos'], () => this.fill());
    this.hear(RoleData.instance, ['update'], () => this.fill());
    this.hear(HongDianData.instance, ['update'], () => this.showNote());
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

  /**
   * Heroes are fetched by place number, which is the index plus 1. The locks are set anew each
   * time too, because a reserve place may have opened since; reserve k is place `LAST_FRONT + 1 +
   * k`.
   */
  private fill(): void {
    this.board.fill(this.places.map((_, k) => RoleData.instance.getFightUnit(k + 1)));
    for (const [k, place] of this.reserves.entries()) place.lock.visible = !isPlaceOpen(LAST_FRONT + 1 + k);
  }

  private showNote(): void {
    this.btnNote.visible = FormationData.instance.setNote();
    this.btn.locked = !isOpen(Functions.formations);
  }

  /** Asks the server to exchange two places. If the rules forbid it, a message says why. */
  private exchange(from: FigurePlace<HeroVo>, to: FigurePlace<HeroVo>): boolean {
    // Dragging from `subRend0` to `pos2`, with seven places in front, gives origin 8 and target 3.
    const [origin, target] = [from, to].map((place) => this.places.indexOf(place) + 1);
    const isFull = this.fronts.filter(({ vo }) => vo).length >= MOST_IN_FRONT;
    // The limit counts for a hero who comes from the reserve to an empty place in front. Moves
    // within the front and exchanges with a hero who stands there leave the number in front
    // unchanged, so they pass.
    if (origin > LAST_FRONT && target <= LAST_FRONT && !to.vo && isFull) {
      ErrorCode.addCode(Codes.frontFull);
      return false;
    }
    // `panduan` shows its own message, so none is added here.
    if (!FormationData.instance.panduan(target, origin)) return false;
    MvcEventDispatcher.dispatch(
      UI_ID_FORMATION,
      new FormationChangePosEvent({ heroPid: from.vo!.id, fromId: origin, toId: target }),
    );
    // True means that the request has gone out, not that the server has agreed. The heroes change
    // places in RoleData when the reply comes.
    return true;
  }

  private toFormations(): void {
    if (!mayEnter(Functions.formations)) return;
    // The index has to be set before the window is shown, because `FormationModule.showPanel`
    // reads it to decide whether to ask for the formations.
    Module.curIdx = 1;
    UIManager.instance.showUI(UI_ID_FORMATION);
  }
}
