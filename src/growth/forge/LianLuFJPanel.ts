/*
 * Shows the furnace with a ring of places, fills it with things the player can spare, and sends
 * the chosen ones off to be melted. The selected tab decides the kind, and with it the texts, the
 * purse and the buttons. Every change of the chosen things runs through choose, which redraws the
 * places and the goods to be returned. After a melt the panel waits for fenJieupdate and then
 * offers new things.
 */
import { GoodsDefinition } from '../../config/tables/GoodsDefinition';
import { UI_ID_CROSSSERVICE, UI_ID_LIANLU, UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { HongDianData } from '../../core/redDots/HongDianData';
import { getLanguage } from '../../core/text/LanguageManager';
import { inMiddle, paper, paperInner, SCREEN, screenBackdrop, scrollList, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../../engine/component';
import { button, image, label, row } from '../../engine/kit';
import { bundle, each, part, skin, skinned } from '../../engine/skin';
import { EquipPic } from '../../player/equip/EquipCells';
import { Alert } from '../../widgets/dialogs/Alert';
import { ShowRewardPanel, showTappedItem } from '../../widgets/dialogs/ShowRewardPanel';
import { BossRWRender, frameOf, iconOf, small } from '../../widgets/goods/itemCells';
import { ownedOf } from '../../widgets/goods/owned';
import { tabStrip } from '../../widgets/TabRender';
import { visit } from '../../widgets/visit';
import { visitPets } from '../pets/visitPets';
import { LianLuRender } from './LianLuCells';
import { LianLuChoosePanel } from './LianLuChoosePanel';
import { LianLuData } from './LianLuData';
import { LianLuDzaoPanel1 } from './LianLuDzaoPanel1';
import { LianLuEvent } from './LianLuEvents';
import { getLianLushuju, meltedInto } from './ReturnsData';
import { MOST_IN_FIRE } from './rules';
import {
  BLUEPRINTS,
  EQUIPMENT,
  HEROES,
  idleOf,
  isGoodHero,
  PETS,
  type Thing,
  TREASURES,
  thingsOf,
  wordOf,
} from './ThingsData';

/** Places around the furnace, clockwise from the top. */
const places = [
  [270, 210],
  [444, 266],
  [502, 406],
  [444, 566],
  [270, 623],
  [96, 566],
  [38, 406],
  [96, 266],
] as const;
/** The middle of the fire. */
const FIRE = { x: 324, y: 486 };

/** Sparks that run from the thing in a place into the fire. */
const sparks = (k: number) => {
  // The way from the middle of a place, 54 and 48 from its corner, to the fire. For place 0 at
  // (270, 210) it is 0 across and 228 down, so the sparks are 158 long and turned by 90 degrees,
  // straight down.
  const [x, y] = [FIRE.x - places[k][0] - 54, FIRE.y - places[k][1] - 48];
  return image({
    source: '220_json.sparks',
    x: places[k][0] + 54,
    y: places[k][1] + 48,
    height: 10,
    visible: false,
    width: Math.hypot(x, y) - 70,
    angle: (Math.atan2(y, x) * 180) / Math.PI,
    touchEnabled: false,
  });
};

/** A row of small cells for the goods that the player gets back. */
export const returns = (width: number) =>
  bundle(
    label('said', { look: 'noteOnPaper', x: 18, y: 42, width: 88, fit: true, textId: 1003203 /* 可以得到： */ }),
    scrollList('bar', 'list', {
      x: 108,
      y: 16,
      width,
      height: 84,
      layout: row({ hgap: 8 }),
      itemRenderer: small(BossRWRender, 0.8),
    }),
  );

/**
 * Sparks and cells are numbered alike, as sparks0 and LianLu0 and so on, and the code below finds
 * them by these names. Both read places[k], so MOST_IN_FIRE must not exceed the number of places
 * listed above.
 */
const LianLuFJPanelSkin = skin(
  'LianLuFJPanelSkin',
  { ...SCREEN, touchThrough: true },
  screenBackdrop('220_bg4_jpg'),
  inMiddle(
    1136,
    image({ source: '220_json.furnace', x: 184, y: 336, width: 280, height: 280, touchEnabled: false }),
    each('sparks', MOST_IN_FIRE, sparks),
    each('LianLu', MOST_IN_FIRE, (k) => part(LianLuRender)({ x: places[k][0], y: places[k][1] })),
  ),
  tabStrip('strip', { x: 12, y: 108 }),
  paper(
    { bottom: TABS, height: 190 },
    returns(220),
    paperInner(
      'purse',
      { x: 336, y: 16, width: 264, height: 80 },
      image('frame', { x: 10, y: 14, width: 52, height: 52 }),
      image('pic', { x: 10, y: 14, width: 52, height: 52 }),
      label('count', { look: 'onPaper', x: 66, y: 26, width: 74, fit: true }),
      label('caption', { look: 'noteOnPaper', x: 142, y: 14, width: 114, align: 'center' }),
    ),
    button('blueprintsBtn', { x: 336, y: 20, width: 264, height: 64, kind: 'second', textId: 1003291 /* 图纸设置 */ }),
    button('moreBtn', { x: 16, y: 108, width: 200, height: 64, kind: 'second' }),
    button('meltBtn', { x: 340, y: 104, width: 260, height: 72, textId: 1003208 /* 分解 */ }),
  ),
);

/**
 * What the panel shows for one kind. A kind with a coding needs a caption too, because choose
 * shows the two together. Without a coding the purse stays hidden.
 */
interface Leftover {
  txt: number;
  /** Opens the window where players get more of these things, and the text of its button. */
  more: () => unknown;
  moreId: number;
  coding?: string;
  caption?: number;
}
/**
 * Needs an entry for each of the kinds below, since the tabs take their texts from here.
 */
const leftovers: Record<number, Leftover> = {
  [HEROES]: {
    txt: 1003201 /* 英雄 */,
    moreId: 1003209 /* 获取英雄 */,
    coding: 'hero_soul',
    caption: 1003217 /* 可在商店 换神将… */,
    more: () => visit(`1,${UI_ID_SHOP},2`),
  },
  [EQUIPMENT]: {
    txt: 1003202 /* 装备 */,
    moreId: 1003210 /* 获取装备 */,
    coding: 'iron',
    caption: 1003216 /* 可在商店 换取装… */,
    more: () => visit(`1,${UI_ID_SHOP},3`),
  },
  [BLUEPRINTS]: { txt: 1003295 /* 图纸 */, moreId: 1003299 /* 去打造 */, more: () => visit(`1,${UI_ID_LIANLU},0`) },
  [TREASURES]: {
    txt: 1003248 /* 宝物 */,
    moreId: 1003251 /* 获取宝物 */,
    coding: 'ms_medal',
    caption: 1003249 /* 可在跨服 换取宝… */,
    more: () => visit(`1,${UI_ID_CROSSSERVICE},3`),
  },
  [PETS]: { txt: 1003255 /* 灵宠 */, moreId: 1003256 /* 获取灵宠 */, more: visitPets },
};
/**
 * The order of the tabs. The index of a tab is the kind itself, not its position, which is why
 * curIdx can serve as the kind.
 */
const kinds = [HEROES, EQUIPMENT, BLUEPRINTS, TREASURES, PETS];

/** The furnace, which melts up to eight things at once. */
export class LianLuFJPanel extends skinned(UIPanel, LianLuFJPanelSkin) {
  /**
   * The thing at index k lies in place k. There are no gaps, so the places fill up from the top.
   */
  private chosen: Thing[] = [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.strip.tabs = kinds.map((idx) => ({ idx, txt: leftovers[idx].txt }));
    this.strip.on('choose', () => this.offer());
    this.display(LianLuData.instance, ['fenJieupdate'], this.offer);
    this.watch(HongDianData.instance, ['update'], this.showPurse);
    // Each listener keeps its own k, so a tap tells which place was meant.
    for (let k = 0; k < MOST_IN_FIRE; k++) this[`LianLu${k}`].on(TAP, (tap: Touch) => this.tapPlace(k, tap));
    this.list.on(TAP, showTappedItem);
    // The purse is visible only for kinds with a coding, so there is one whenever it can be
    // tapped.
    this.purse.on(TAP, () => ShowRewardPanel.instance.show(GoodsDefinition.instance.getVo(this.left.coding!)));
    this.moreBtn.on(TAP, () => this.left.more());
    this.blueprintsBtn.on(TAP, () => LianLuDzaoPanel1.instance.show());
    this.meltBtn.on(TAP, () => this.ask());
  }

  override show(): void {
    // Set before the panel is shown, so that whatever is drawn on the way already finds heroes as
    // the kind.
    this.strip.curIdx = HEROES;
    super.show();
  }

  private get kind(): number {
    return this.strip.curIdx;
  }
  private get left(): Leftover {
    return leftovers[this.kind];
  }

  /** Fills the furnace with things that the player doesn't need. Kinds with enough of these have a red dot. */
  private offer(): void {
    const { numAll } = LianLuData.instance;
    // Whatever lay in the furnace is replaced, and things beyond the number of places are left
    // out.
    this.choose(idleOf(this.kind, numAll).slice(0, MOST_IN_FIRE));
    for (const cell of this.strip.cells) {
      const { idx } = cell.data;
      const idle = idleOf(idx, numAll).length;
      // A single spare blueprint is enough for a dot, while other kinds need enough to fill the
      // furnace. LianLuData.setNote applies the same limits to heroes, equipment and blueprints.
      cell.show(idx === BLUEPRINTS ? idle > 0 : idle >= MOST_IN_FIRE);
    }
  }

  /**
   * Takes the new list as a whole and redraws everything that depends on it, also when only the
   * kind has changed.
   */
  private choose(chosen: Thing[]): void {
    this.chosen = chosen;
    const { coding, caption, moreId } = this.left;
    // Runs over all places, not just the chosen things, so that places left empty are cleared and
    // their sparks go out.
    for (let k = 0; k < MOST_IN_FIRE; k++) {
      this[`LianLu${k}`].data = chosen[k];
      this[`sparks${k}`].visible = !!chosen[k];
    }
    // A preview of what melting these things would give. With an empty result the words in front
    // of the list are hidden as well.
    const back = getLianLushuju(meltedInto(this.kind, chosen));
    this.list.dataProvider = back;
    this.said.visible = back.length > 0;
    this.moreBtn.text = getLanguage(moreId);
    this.blueprintsBtn.visible = this.kind === BLUEPRINTS;
    this.purse.visible = !!coding;
    // Blueprints and pets end here: they have no purse to fill, and the lines below need its
    // goods.
    if (!coding) return;
    const goods = GoodsDefinition.instance.getVo(coding);
    this.frame.source = frameOf(goods.quality);
    this.pic.source = iconOf(goods);
    this.caption.text = getLanguage(caption!);
    this.showPurse();
  }

  /**
   * Called from choose and also by every update of the red dots, whatever the tab, so it has to
   * check for a coding itself.
   */
  private showPurse(): void {
    const { coding } = this.left;
    if (coding) this.count.text = AutoUtil.getNumberStr(ownedOf(GoodsDefinition.instance.getVo(coding)));
  }

  /** A tap on a thing's picture takes it out. A tap beside the picture opens the list of all things. */
  private tapPlace(k: number, { target }: Touch): void {
    const { chosen, kind } = this;
    // The things behind the one taken out move up: taking place 1 from [a, b, c] leaves [a, c].
    // The copy is needed because choose is to get a new list. In an empty place any tap opens the
    // list.
    if (chosen[k] && closest(target, EquipPic)) this.choose(chosen.toSpliced(k, 1));
    else {
      // The bags replace their records with every change, so the chosen things are looked up again by their ids.
      const things = thingsOf(kind, 'canMelt', chosen);
      // Things that are no longer in the bag drop out here and so are not ticked in the list.
      const still = things.filter(({ id }) => chosen.some((one) => one.id === id));
      LianLuChoosePanel.instance.show(kind, things, still, (those) => this.choose(those));
    }
  }

  private ask(): void {
    // An empty furnace sends no request.
    if (!this.chosen.length) return;
    // The event is made before the question: when the player answers, other things may lie here.
    const event = new LianLuEvent({ lianlutype: wordOf(this.kind), resolvePids: this.chosen.map(({ id }) => id) });
    // One such hero among the chosen is enough for the question, and the melt then starts only
    // from the callback.
    if (this.chosen.some(isGoodHero)) Alert.instance.show(getLanguage(1003272 /* 其中有难… */), () => this.melt(event));
    else this.melt(event);
  }

  private melt(event: LianLuEvent): void {
    // The ids were taken in the order of the places, so the first n places flash for n ids.
    event.resolvePids.forEach((_, k) => {
      this[`LianLu${k}`].flash();
    });
    // The places are not emptied here. That happens when the server's answer raises fenJieupdate
    // and offer runs.
    MvcEventDispatcher.dispatch(UI_ID_LIANLU, event);
  }
}
