/*
 * Raises the chosen hero's awakening by one step at a time and shows what the next step gives and
 * costs. showRole is the way in: it keeps the hero, fills the texts and calls showCost, which
 * leaves `cost` and `enough` behind for the taps to read. Those values are only as fresh as the
 * last showRole, so it has to run again when the hero, the bag or the tick changes. A tap on the
 * button only sends a request; the popup or the effect follows once `update` in RoleAwakenData
 * changes.
 */
import { getRewards } from '../../config/formats/rewards';
import { stepsTo } from '../../config/growth';
import { Guides } from '../../config/guides';
import { Items } from '../../config/items';
import { ItemDefinition, ItemVo } from '../../config/tables/ItemDefinition';
import { EffectUtil } from '../../core/anim/EffectUtil';
import { Common } from '../../core/Common';
import { UI_ID_HEROAWAKEN, UI_ID_ROLE } from '../../core/constants';
import { tellFeatures } from '../../core/feature';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { linkButton } from '../../core/ui/SignButton';
import { paper, paperInner, redDot, SCREEN, TABS } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, checkBox, group, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { BagData } from '../../player/bag/BagData';
import type { HeroVo } from '../../player/hero/HeroVo';
import { showSources } from '../../widgets/dialogs/GetFromPanel';
import { frameOf, iconOf } from '../../widgets/goods/itemCells';
import { costCell } from '../../widgets/heroes/growth';
import { visit } from '../../widgets/visit';
import { AwakenTab, gains, layerGain, PAPER_HEIGHT, showGains, valuesIn } from './AwakenTab';
import { RoleAwakenData } from './RoleAwakenData';
import { RoleAwakenEvent } from './RoleAwakenEvents';
import { RoleAwakenPanel } from './RoleAwakenPanel';
import { beginsLayer, STEPS_OF_LAYER } from './rules';
import { HeroAwakenDefinition } from './tables';

/**
 * Top of the row that the price, the notice about missing advances and the note for the last step
 * share. showRole shows only one of the three at a time.
 */
const PRICE_Y = 202;

/**
 * Visibility is nested: `steps` disappears when there is no next step, and inside it either
 * `price` or `lack` with its link is shown. `noteMax` and the gains lie outside `steps`, so they
 * can stay on screen without it.
 */
const RoleAwakenJXPanelSkin = skin(
  'RoleAwakenJXPanelSkin',
  { ...SCREEN, touchThrough: true },
  paper(
    { bottom: TABS, height: PAPER_HEIGHT },
    gains,
    group(
      'steps',
      { width: 616, height: PAPER_HEIGHT },
      paperInner(
        { x: 16, y: 154, width: 584, height: 42 },
        label('layer', { look: 'gainOnPaper', size: 20, x: 14, y: 10, width: 270, fit: true }),
        label('layerHint', { look: 'noteOnPaper', x: 290, y: 10, width: 280, align: 'right', fit: true }),
      ),
      group(
        'price',
        { width: 616, height: PAPER_HEIGHT },
        costCell('itembg', 'pic', 'count', { x: 20, y: PRICE_Y, countAt: { x: 70, y: 18, width: 90 } }),
        group(
          'anyJade',
          { x: 186, y: PRICE_Y, width: 240, height: 64 },
          costCell('anyJadeFrame', 'anyJadePic', 'anyJadeCount', {
            countAt: { x: 70, y: 18, width: 80 },
          }),
          checkBox('istrue', { x: 166, y: 8 }),
        ),
        button('btn', { x: 430, y: PRICE_Y, width: 168 }, redDot('dot')),
      ),
      label('lack', { look: 'onPaper', x: 20, y: PRICE_Y + 18, width: 380, fit: true }),
      linkButton('toBreakthrough', {
        look: 'onPaper',
        textId: 1004920 /* 去突破英雄 */,
        x: 410,
        y: PRICE_Y + 10,
        width: 190,
      }),
    ),
    // “已经觉醒到顶”
    label('noteMax', { look: 'onPaper', left: 16, right: 16, y: PRICE_Y, align: 'center', textId: 1004921 }),
  ),
);

/**
 * Told for an ordinary step. A step that begins a layer is paid in jades and has its own message,
 * Codes.noJades.
 */
const TOO_FEW_GOODS = 100131 /* 觉醒材料不足 */;

/** The tab where a hero awakens step by step. Every fifth step completes a layer. */
export class RoleAwakenJXPanel extends skinned(AwakenTab, RoleAwakenJXPanelSkin) {
  /**
   * Set by showRole and undefined until then, which is why the handlers check it first.
   */
  private hero?: HeroVo;
  /**
   * Whether the bag covered the price when showCost last ran, with the tick as it was then.
   */
  private enough = false;
  /**
   * Id of the item that pays for the next step, kept so that a tap on its picture can show where
   * to get it.
   */
  private cost = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(RoleAwakenData.instance, ['update'], this.awakened);
    this.btn.on(TAP, () => this.awaken());
    this.toBreakthrough.on(TAP, () => visit(`1,${UI_ID_ROLE},0`));
    this.pic.on(TAP, () => showSources(ItemDefinition.instance.getVo(this.cost)));
    this.anyJadePic.on(TAP, () => showSources(ItemDefinition.instance.getVo(Items.anyJade)));
    // The tick changes how many jades count, so the price and `enough` have to be worked out
    // again.
    this.istrue.on(TAP, () => this.hero && this.showRole(this.hero));
  }

  showRole(hero: HeroVo): void {
    this.hero = hero;
    const { awakenLv, job, stages } = hero;
    const rows = HeroAwakenDefinition.instance;
    // `find` may come back empty, and that is the sign that the hero has reached the last step.
    // The rows for steps already taken are read with `getVo` instead.
    const next = rows.find(job, awakenLv + 1);
    // “{0}重{1}段”
    const levelOf = (level: number) => getLanguage(1004903, Math.floor(level / STEPS_OF_LAYER), level % STEPS_OF_LAYER);
    // Rows are counted from 1 while k starts at 0, hence k + 1. These rows make up the gains so
    // far; the next row is passed to showGains on its own, as the gain to come.
    const steps = Array.from({ length: stepsTo(awakenLv) }, (_, k) => rows.getVo(job, k + 1).level_effect);
    // A level splits into complete layers and steps beyond them: level 13 gives 2 layers and 3
    // steps, as 13 = 2 × 5 + 3.
    this.lb.show(levelOf(awakenLv), next && levelOf(awakenLv + 1));
    showGains([this.att0, this.att1, this.att2, this.att3], valuesIn(...steps), next && valuesIn(next.level_effect));
    this.steps.visible = !!next;
    this.noteMax.visible = !next;
    // Everything below needs a next row. The level and the gains have been drawn by now, so a hero
    // at the top still shows them.
    if (!next) return;
    // The layer being worked on, counted from 1: levels 0 to 4 belong to layer 1, and level 7 to
    // layer 2.
    const layer = Math.floor(awakenLv / STEPS_OF_LAYER) + 1;
    this.layer.text = `${getLanguage(1004906 /* 第{0}重 */, layer)} ${layerGain(job, layer)}`;
    const isLayer = beginsLayer(hero);
    this.showCost(hero, isLayer);
    this.btn.textId = isLayer ? 1004900 /* 觉醒 */ : 1004917 /* 升段 */;
    this.dot.visible = hero.getAwaken();
    // Outside the start of a layer, the hint counts the steps to the end of the current one: at
    // level 7 that is 5 - 2 = 3.
    this.layerHint.text = isLayer
      ? getLanguage(1004934 /* 魂玉不足，可勾选… */)
      : getLanguage(1004904 /* 再升{0}段，圆… */, STEPS_OF_LAYER - (awakenLv % STEPS_OF_LAYER), layer);
    // The next step may ask for more advances than the hero has. Then the price and its button
    // give way to the notice and the link, and `awaken` tests the same condition once more before
    // it sends anything.
    const isShort = stages < next.evolve;
    this.price.visible = this.layerHint.visible = !isShort;
    this.lack.visible = this.toBreakthrough.visible = isShort;
    this.lack.text = getLanguage(1004918 /* 还差一点： */) + getLanguage(1004919 /* 英雄需突破至{0… */, next.evolve);
  }

  /** Shows the price. A layer costs the hero's own jades, and jades that fit all heroes can replace them. */
  private showCost(hero: HeroVo, isLayer: boolean): void {
    // Relies on a row for the next level, which showRole has made sure of before it calls this.
    const { level_cost, layer_cost } = HeroAwakenDefinition.instance.getVo(hero.job, hero.awakenLv + 1);
    const [first] = getRewards(level_cost);
    // Only the first entry of level_cost is looked at. If it isn't an item, the id is 0.
    this.cost = isLayer ? hero.awaken : first instanceof ItemVo ? first.itemId : 0;
    const item = ItemDefinition.instance.getVo(this.cost);
    const need = isLayer ? layer_cost : (first?.num ?? 0);
    // With the tick, jades that fit all heroes are added at their rate, rounded down: 4 of the
    // hero's own and 7 others at a rate of 2 count as 4 + 3 = 7.
    const have = isLayer
      ? RoleAwakenData.instance.getJades(hero, 'awaken', this.istrue.selected)
      : BagData.instance.getCount(this.cost);
    this.enough = have >= need;
    this.btn.refuses = !this.enough;
    this.itembg.source = frameOf(item.quality);
    this.pic.source = iconOf(item);
    this.count.runs = AutoUtil.getCountStr(have, need, false);
    this.anyJade.visible = isLayer;
    const stone = ItemDefinition.instance.getVo(Items.anyJade);
    this.anyJadeFrame.source = frameOf(stone.quality);
    this.anyJadePic.source = iconOf(stone);
    // The whole stock in the bag, not divided by the rate as it is in `have`.
    this.anyJadeCount.text = BagData.instance.getCount(Items.anyJade);
  }

  private awaken(): void {
    tellFeatures('guideStep', Guides.awakening, 1);
    const { hero } = this;
    if (!hero) return;
    const { id, awakenLv, job, stages } = hero;
    // Goods are checked before advances, so a hero who lacks both gets the message about goods.
    if (!this.enough) ErrorCode.addCode(beginsLayer(hero) ? Codes.noJades : TOO_FEW_GOODS);
    else if (stages < HeroAwakenDefinition.instance.getVo(job, awakenLv + 1).evolve)
      ErrorCode.addCode(Codes.fewAdvances);
    else {
      // Only the shortfall is asked for, not all that the bag holds: with a cost of 10, 7 of the
      // hero's own and a rate of 2, it is 3 × 2 = 6. Without the tick, or within a layer, it is 0.
      const anyJades = this.istrue.selected && beginsLayer(hero) ? RoleAwakenData.instance.getStones(hero) : 0;
      // From level 1 on, a request takes the tick away, so the player has to agree again before
      // more of these jades are used.
      if (awakenLv) this.istrue.selected = false;
      // Has to be set before the reply arrives, because RoleAwakenPanel finds its hero by this id.
      RoleAwakenData.instance.heroPid = id;
      MvcEventDispatcher.dispatch(UI_ID_HEROAWAKEN, new RoleAwakenEvent({ id, num: anyJades }));
    }
  }

  /** Called when the hero has awakened by a step. Each complete layer has a popup. */
  private awakened(): void {
    if (!this.hero) return;
    // Reads the level after the step: 10 completes a layer and opens the popup, while 11 only
    // plays the effect.
    if (this.hero.awakenLv % STEPS_OF_LAYER === 0) RoleAwakenPanel.instance.show();
    else {
      const y = Common.instance.stageHeight / 2 - (globalThis.isOrnPfWidth ? 60 : 0);
      EffectUtil.showEft('hero_level_up_mc', 320, y, { scaleX: 1.8, scaleY: 1.8 });
    }
  }
}
