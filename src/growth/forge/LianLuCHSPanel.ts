/*
 * Lets the player renew a hero, a piece of equipment, a star or a treasure for gold. The tab
 * decides the kind, a tap on the slot opens a picker for that kind, and the picker hands the thing
 * to `choose`, which shows the goods to come back and the price. Another tab or a `chshupdate`
 * calls `choose` for an empty slot. The button leads to `ask`, which checks the gold and puts a
 * question for some heroes, and `renew` sends the event.
 */
import { entriesOf } from '../../config/formats/entries';
import { UI_ID_LIANLU } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { filling, inMiddle, lacquer, paper, SCREEN, screenBackdrop, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { indices } from '../../engine/count';
import { button, group, image, label } from '../../engine/kit';
import { bundle, part, skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { tabStrip } from '../../widgets/TabRender';
import { LianLuRender } from './LianLuCells';
import { LianLuRenewPicker } from './LianLuChoosePanel';
import { LianLuData } from './LianLuData';
import { LianLuChShEvent } from './LianLuEvents';
import { returns } from './LianLuFJPanel';
import { getLianLushuju, renewedInto } from './ReturnsData';
import { EQUIPMENT, HEROES, isGoodHero, STARS, type Thing, TREASURES, thingsOf, wordOf } from './ThingsData';
import { LianLuDefinition } from './tables';

/** Left edges of the seven slots for returned goods. */
const slotXs = indices(7).map((k) => 84.5 * k);

const LianLuCHSPanelSkin = skin(
  'LianLuCHSPanelSkin',
  { ...SCREEN, touchThrough: true },
  screenBackdrop('220_bg4_jpg'),
  inMiddle(
    1136,
    image({ source: '220_json.furnace', x: 70, y: 172, width: 500, height: 500, touchEnabled: false }),
    part(LianLuRender)('slot', { x: 251, y: 398, scaleX: 1.28, scaleY: 1.28 }),
  ),
  tabStrip('strip', { x: 12, y: 108 }),
  lacquer(
    { bottom: TABS + 204, width: 420, height: 66 },
    label('note', {
      look: 'body',
      size: 20,
      ...filling(16, 0),
    }),
  ),
  paper(
    { bottom: TABS, height: 190 },
    group(
      'places',
      { x: 16, y: 16 },
      bundle(...slotXs.map((x) => image({ source: 'kit_json.slot', x, width: 76, height: 76, touchEnabled: false }))),
    ),
    returns(492),
    group(
      'price',
      { x: 52, y: 112, width: 220, height: 56 },
      image({ source: 'gold_png', y: 2, width: 52, height: 52 }),
      label('count', { look: 'headingOnPaper', x: 62, y: 10, width: 130 }),
    ),
    button('btn', { x: 320, y: 104, width: 280, height: 72, textId: 1003212 /* 重生 */ }),
  ),
);

// “英雄” “装备” “命星” “宝物”
const words = { [HEROES]: 1003201, [EQUIPMENT]: 1003202, [STARS]: 1003400, [TREASURES]: 1003248 };
/** What players should know before they renew a thing of that kind. */
const notes: Record<number, number> = {
  [HEROES]: 1003218 /* 重生后从头来过，… */,
  [EQUIPMENT]: 1003219 /* 重生后从头来过，… */,
  [STARS]: 1003220 /* 重生后从头来过，… */,
  [TREASURES]: 1003250 /* 重生后从头来过，… */,
};

/** Renews a thing that has grown. The player gets back everything that went into it. */
export class LianLuCHSPanel extends skinned(UIPanel, LianLuCHSPanelSkin) {
  private chosen?: Thing;
  /**
   * Price in gold of the thing in the slot, or 0. Only `choose` sets it, together with `chosen`,
   * so that `ask` checks the price that is on show.
   */
  private cost = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // `Object.entries` gives the keys as strings. They must become numbers again, because `kind`
    // is compared with `HEROES` and `EQUIPMENT` by `===`.
    this.strip.tabs = Object.entries(words).map(([idx, txt]) => ({ idx: Number(idx), txt }));
    // The call goes through a function of its own, so that nothing the strip may pass along is
    // taken for a thing.
    this.strip.on('choose', () => this.choose());
    this.display(LianLuData.instance, ['chshupdate'], this.choose);
    this.list.on(TAP, showTappedItem);
    this.slot.on(TAP, () => {
      const { chosen, kind } = this;
      // Stars and treasures keep their order, whichever is chosen.
      const first = chosen && (kind === HEROES || kind === EQUIPMENT) ? [chosen] : [];
      LianLuRenewPicker.instance.show(kind, thingsOf(kind, 'canRenew', first), (thing) => this.choose(thing));
    });
    this.btn.on(TAP, () => this.ask());
  }

  override show(): void {
    // `kind` is read from the strip, so each opening begins with heroes, whichever tab was open
    // last.
    this.strip.curIdx = HEROES;
    super.show();
  }

  /**
   * The strip is the only place that holds the kind. Nothing has to be kept in step with it, but
   * `chosen` must be cleared when the tab changes, or it would be sent with the wrong word.
   */
  private get kind(): number {
    return this.strip.curIdx;
  }

  /**
   * Puts a thing into the slot, or empties it if there is none. Everything that depends on the
   * thing is set in both cases, so nothing of the last one stays behind.
   */
  private choose(thing?: Thing): void {
    this.chosen = thing;
    this.slot.data = thing;
    this.note.text = getLanguage(notes[this.kind]);
    this.list.dataProvider = thing ? getLianLushuju(renewedInto(this.kind, thing)) : [];
    this.price.visible = this.said.visible = this.btn.enabled = !!thing;
    // The empty slots give way to the list of returned goods.
    this.places.visible = !thing;
    // Beside the price, or in the middle.
    this.btn.x = thing ? 320 : 168;
    // Takes the third field of the first entry: `['gold', '-1', '200']` gives 200. If there is no
    // entry, the default `[]` leaves `count` undefined and the cost becomes 0.
    const [[, , count] = []] = entriesOf(
      thing && LianLuDefinition.instance.getVo(wordOf(this.kind), thing.quality).price,
    );
    this.cost = Number(count ?? 0);
    this.count.text = this.cost;
  }

  private ask(): void {
    const { chosen } = this;
    if (!chosen) return;
    // The event is made before the question: when the player answers, another thing may lie here.
    const event = new LianLuChShEvent({ lianlutype: wordOf(this.kind), resolvePids: chosen.id });
    // Gold is checked before the question, so that nobody agrees to something that is then
    // refused. Having exactly the price is enough.
    if (RoleData.instance.gold < this.cost) ErrorCode.addCode(Codes.tooDear);
    else if (isGoodHero(chosen)) Alert.instance.show(getLanguage(1003271 /* 英雄会变回初… */), () => this.renew(event));
    else this.renew(event);
  }

  /**
   * The effect plays at once and doesn't wait for the outcome. The slot keeps the thing until
   * `chshupdate` empties it.
   */
  private renew(event: LianLuChShEvent): void {
    this.slot.flash('equip_mc_ll');
    MvcEventDispatcher.dispatch(UI_ID_LIANLU, event);
  }
}
