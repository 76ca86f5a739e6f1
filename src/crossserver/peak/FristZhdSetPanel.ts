/*
 * Shows the line-up field on which the player drags heroes between seven front places before a
 * fight. The places aren't changed here: a drag sends a request, and the field is drawn again from
 * FristZhdData when pipeipdate2 signals a change. The same redraw restarts the clock, switches
 * between the start button and the waiting button, and leaves for the fight once the stage is
 * FIGHT.
 */
import { UI_ID_FRISTZHD } from '../../core/constants';
import { type MvcEvent, MvcEventDispatcher } from '../../core/mvc/events';
import { getLanguage } from '../../core/text/LanguageManager';
import { inMiddle, SCREEN } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { UIManager } from '../../core/ui/UIManager';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { each, part, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { FigureBoard } from '../../widgets/heroes/FigureBoard';
import { FormationFightRender, FormationSubRender, lineUpField } from '../../widgets/heroes/lineUpField';
import { RoleCountryPanel } from '../../widgets/heroes/RoleCountryPanel';
import { FristZhdData } from './FristZhdData';
import { FristZhdEvent2, FristZhdEvent3, FristZhdRoleEvent2, FristZhdRoleEvent3 } from './FristZhdEvents';
import { countStep } from './FristZhdXzPanel';
import { FIGHT } from './rules';

const FRONT_PLACES = 7;
const RESERVE_PLACES = 3;
/** Top left corners of the places, which stand closer together than in the usual line-up. */
const frontAt = (k: number) => (k < 3 ? { x: 447, y: 325 + k * 170 } : { x: 260, y: 250 + (k - 3) * 170 });
const reserveAt = (k: number) => ({ x: 54, y: [310, 502, 680][k], scaleX: 0.86, scaleY: 0.86 });
/**
 * Each lock is offset from its reserve place by 38 to the right and 47 upwards, as in 310 - 47 =
 * 263. Move both tables together.
 */
const lockAt = (k: number) => ({ x: 92, y: [263, 455, 633][k], width: 76, height: 90 });

const FristZhdSetPanelSkin = skin(
  'FristZhdSetPanelSkin',
  { ...SCREEN, touchThrough: true },
  lineUpField,
  inMiddle(
    SCREEN.height,
    each('subRend', RESERVE_PLACES, (k) => part(FormationSubRender)(reserveAt(k))),
    // This fight has no reserve.
    ...Array.from({ length: RESERVE_PLACES }, (_, k) => image({ source: 'kit_json.lock', ...lockAt(k) })),
    each('pos', FRONT_PLACES, (k) => part(FormationFightRender)(frontAt(k))),
    button('countryBtn', { x: 28, y: 946, width: 160, kind: 'second', textId: 1001222 /* 国家加成 */ }),
    label('time', { look: 'heading', size: 46, x: 24, y: 880, width: 170, align: 'center', fit: true }),
    button('fightBtn', { x: 410, y: 876, width: 210, height: 76, textId: 1007918 /* 开战 */ }),
    button('waiting', {
      x: 410,
      y: 876,
      width: 210,
      height: 76,
      enabled: false,
      textId: 1007935 /* 等待对手 */,
    }),
    image({ source: 'kit_json.pill', x: 410, y: 966, width: 222, height: 38 }),
    // “拖动英雄可以调换位置”
    label('note', { look: 'note', size: 18, x: 418, y: 974, width: 206, align: 'center', textId: 1001203, fit: true }),
  ),
);

const ask = (event: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_FRISTZHD, event);

/** The last step before the fight: the player gives the drafted heroes their places. */
export class FristZhdSetPanel extends skinned(UIPanel, FristZhdSetPanelSkin) {
  private board!: FigureBoard<FormationFightRender>;
  /**
   * Stops the running clock. Undefined before the first one, and when the time was already up.
   */
  private stopTick?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.lb0.text = getLanguage(1001201 /* 前排 */);
    this.lb1.text = getLanguage(1001220 /* 后排 */);
    this.lb2.text = getLanguage(1001202 /* 援军 */);
    for (const [k, place] of this.places.entries()) {
      // Places count from 1 and the parts from 0, so pos0 is place 1 and pos6 is place 7.
      place.front = k + 1;
      place.label = `dragUnit${k + 1}`;
      // Places further back are drawn first, so that no plume covers a name.
      this.grpMid.setChildIndex(place, 0);
    }
    for (let k = 0; k < RESERVE_PLACES; k++) this[`subRend${k}`].show(undefined);
    // The board calls back when a hero is dragged from one place to another. The result tells it
    // whether the move was accepted.
    this.board = new FigureBoard(this, this.places, (from, to) => this.exchange(from, to));
    this.hear(FristZhdData.instance, ['pipeipdate2'], () => this.changePos());
    this.countryBtn.on(TAP, () => RoleCountryPanel.instance.show());
    this.fightBtn.on(TAP, () => ask(new FristZhdEvent2()));
  }

  override show(): void {
    super.show();
    // Draws what is already known, so that the field isn't blank until the answer to the request
    // below comes.
    this.changePos();
    ask(new FristZhdRoleEvent2());
  }

  private get places(): FormationFightRender[] {
    return Array.from({ length: FRONT_PLACES }, (_, k) => this[`pos${k}`]);
  }

  private getFightUnit(place: number): HeroVo | undefined {
    const { battleHeros, rolePos } = FristZhdData.instance;
    // rolePos maps a hero's id to a place. With { 2: 1, 5: 4 }, place 4 finds hero 5, and place 3
    // finds nobody and stays empty.
    const id = battleHeros.find((hero) => rolePos[hero] === place);
    return id === undefined ? undefined : RoleData.instance.getHero(id);
  }

  private changePos(): void {
    const { dijilen, isOwnTurn } = FristZhdData.instance;
    this.board.fill(this.places.map((_, k) => this.getFightUnit(k + 1)));
    // Without this, each redraw would leave one more clock writing to the same label.
    this.stopTick?.();
    this.stopTick = countStep(this, this.time);
    this.fightBtn.visible = isOwnTurn;
    this.waiting.visible = !isOwnTurn;
    // A redraw normally ends here. Only in the player's own turn at stage FIGHT does the window
    // close and the fight get requested.
    if (!isOwnTurn || dijilen !== FIGHT) return;
    UIManager.instance.hideUI(UI_ID_FRISTZHD);
    ask(new FristZhdEvent3());
  }

  /** Exchanges the heroes of two places. */
  private exchange(from: FormationFightRender, to: FormationFightRender): boolean {
    // The start button is visible just in the player's own turn, so heroes can't be moved while
    // the player waits for the rival.
    if (!this.fightBtn.visible) return false;
    const [fromId, toId] = [from, to].map((place) => this.places.indexOf(place) + 1);
    // A drag from pos0 to pos6 sends fromId 1 and toId 7. The dragged place must hold a hero,
    // because its id is read without a check.
    ask(new FristZhdRoleEvent3({ heroPid: from.vo!.id, fromId, toId }));
    return true;
  }
}
