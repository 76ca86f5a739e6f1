/*
 * Shows the goods of the furnace shop by group, one tab for each group, and turns a hero into
 * jades in the group of jades. Choosing a tab empties the hero box and redraws the list, while
 * news from the shop only redraws it. A hero picked in the choosing dialog goes into the box, and
 * a tap on the button sends its number to the server. The hero stays in the box until LianLuData
 * reports the change, because the flying goods are read from it.
 */
import { getRewards } from '../../config/formats/rewards';
import { Shops } from '../../config/shops';
import { fly } from '../../config/showGain';
import { UI_ID_LIANLU, UI_ID_SHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { moreBelow, PADDING, paper, paperInner, prints, SCREEN, scrollList, TABS } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { TAP } from '../../engine/component';
import { button, image, label } from '../../engine/kit';
import { column } from '../../engine/layouts';
import { part, skin, skinned } from '../../engine/skin';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { ShopData } from '../../shop/ShopData';
import { ShopInfoEvent } from '../../shop/ShopEvents';
import { ShopDefinition } from '../../shop/tables';
import { ShowRewardPanel } from '../../widgets/dialogs/ShowRewardPanel';
import { tabStrip } from '../../widgets/TabRender';
import { LEAST_AWAKENED_GRADE } from '../awakening/rules';
import { LianLuRender } from './LianLuCells';
import { LianLuChoosePanel1 } from './LianLuChoosePanel';
import { LianLuData } from './LianLuData';
import { LianLuRoleEvent } from './LianLuEvents';
import { LianLuZHHRender } from './LianLuZHHRender';
import { by, isNeverRaised, type Thing } from './ThingsData';

/** Items that are never offered here. */
const NEVER_OFFERED = [900, 901];
/** The group of goods to which heroes who become jades belong. */
const JADE_GROUP = 2;
/** Names of the groups of goods. */
const words = [1003244 /* 招募令 */, 1003246 /* 魂玉 */, 1003247 /* 宝玉 */, 1003254 /* 材料 */, 1003263 /* 神印 */];

/**
 * The box and the list both hang from this top edge, so they move together.
 */
const PAPER_TOP = 176;
/**
 * Besides sizing the box, this is how far `draw` pushes the list down to make room for it, plus a
 * gap of 8.
 */
const BOX_HEIGHT = 176;

const LianLuZHHPanelSkin = skin(
  'LianLuZHHPanelSkin',
  { ...SCREEN, touchThrough: true },
  tabStrip('strip', { x: 12, y: 108 }),
  paper({ top: PAPER_TOP, bottom: TABS }),
  paperInner(
    'box',
    { x: 28, y: PAPER_TOP + PADDING, width: 584, height: BOX_HEIGHT },
    part(LianLuRender)('hero', { x: 40, y: 24 }),
    // “选择英雄”
    label('heroLb', { look: 'noteOnPaper', x: 20, y: 130, width: 148, align: 'center', fit: true, textId: 1003259 }),
    image({ source: 'kit_json.right', x: 186, y: 58, width: 28, height: 34, touchEnabled: false }),
    part(LianLuRender)('jades', { x: 248, y: 24 }),
    // “得到魂玉”
    label('jadesLb', { look: 'noteOnPaper', x: 226, y: 130, width: 152, align: 'center', fit: true, textId: 1003261 }),
    button('btn', { x: 414, y: 54, width: 150, height: 64, textId: 1003242 /* 兑换 */ }),
  ),
  scrollList('bar', 'list', {
    foot: prints.forge,
    x: 28,
    top: PAPER_TOP + PADDING,
    bottom: TABS + PADDING,
    width: 584,
    layout: column({ vgap: 8 }),
    itemRenderer: () => LianLuZHHRender,
  }),
  moreBelow('more', { bottom: TABS - 4 }),
);

/** The tab where goods are exchanged for others, and heroes for jades. */
export class LianLuZHHPanel extends skinned(UIPanel, LianLuZHHPanelSkin) {
  /**
   * The hero in the box, undefined while the box is empty. Only `choose` writes it, so that the
   * cells, the hints and the button agree with it.
   */
  private chosen?: HeroVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // Tabs come from the shop's table, so a group without rows gets no tab. The set drops repeated
    // groups but keeps them in the order of the table, hence the sorting.
    const groups = new Set(ShopDefinition.instance.getShopBuyType(Shops.furnace).map(({ group }) => group));
    // Groups count from 1 and `words` from 0: group 2 takes words[1], the name of the jades. A new
    // group needs a new entry in `words`.
    this.strip.tabs = [...groups].sort((a, b) => a - b).map((idx) => ({ idx, txt: words[idx - 1] }));
    this.strip.on('choose', () => {
      this.bar.scrollV = 0;
      this.choose();
      this.draw();
    });
    this.display(ShopData.instance, ['update', 'changeUpdate'], this.draw);
    // The goods fly before the box is emptied, since `choose` drops the hero that they are read
    // from.
    this.hear(LianLuData.instance, ['herochangeupdate'], () => {
      fly(this.chosen?.exchange_awaken_item);
      this.choose();
    });
    // The list is worked out at each tap, so it follows the player's current heroes.
    this.hero.on(TAP, () =>
      LianLuChoosePanel1.instance.show(spare(this.chosen), this.chosen, (hero) => this.choose(hero)),
    );
    this.jades.on(TAP, () => this.chosen && ShowRewardPanel.instance.show(jadesOf(this.chosen)));
    this.btn.on(TAP, () => {
      if (!this.chosen) return;
      MvcEventDispatcher.dispatch(UI_ID_LIANLU, new LianLuRoleEvent({ resolvePids: this.chosen.id }));
    });
  }

  /**
   * Each opening starts at the first group, with an empty box, and asks the server for the goods
   * again.
   */
  override show(): void {
    this.strip.curIdx = 1;
    this.bar.scrollV = 0;
    this.choose();
    super.show();
    MvcEventDispatcher.dispatch(UI_ID_SHOP, new ShopInfoEvent({ id: Shops.furnace }));
  }

  /**
   * For jades the list starts 176 + 8 = 184 lower than for other groups, below the box. Before the
   * shop's goods have arrived, the list is simply empty.
   */
  private draw(): void {
    const isJades = this.strip.curIdx === JADE_GROUP;
    this.box.visible = isJades;
    this.bar.pin({ top: PAPER_TOP + PADDING + (isJades ? BOX_HEIGHT + 8 : 0) });
    const goods = ShopData.instance.shopLists[Shops.furnace] ?? [];
    this.list.dataProvider = goods.filter(
      ({ id, group }) => group === this.strip.curIdx && !NEVER_OFFERED.includes(id),
    );
    // Compared last, since both the new top edge and the new goods change the answer.
    this.more.visible = this.list.height > this.bar.height;
  }

  /**
   * Without a hero this empties the box: both cells lose their data, the hints come back and the
   * button is disabled.
   */
  private choose(hero?: HeroVo): void {
    this.chosen = hero;
    this.hero.data = hero;
    this.jades.data = hero && (jadesOf(hero) as Thing);
    // Nothing can be put in here.
    this.jades.pic.addBtn.visible = false;
    this.heroLb.visible = this.jadesLb.visible = !hero;
    this.btn.enabled = !!hero;
  }
}

/**
 * Only the first entry of the reward counts as the jades.
 */
const jadesOf = ({ exchange_awaken_item }: HeroVo) => getRewards(exchange_awaken_item)[0];
/** Heroes who can become jades, because the player has spent nothing on them. The chosen one stands first. */
const spare = (chosen?: HeroVo) =>
  RoleData.instance.bagHeroList
    .filter((hero) => hero.quality >= LEAST_AWAKENED_GRADE && isNeverRaised(hero))
    .sort(
      by(
        ({ id }) => (id === chosen?.id ? 0 : 1),
        ({ sort }) => -sort,
        ({ heroId }) => heroId,
      ),
    );
