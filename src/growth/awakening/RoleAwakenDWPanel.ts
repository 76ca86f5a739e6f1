/*
 * Shows what soaring gives a hero and what it costs, and sends the request once the player agrees.
 * `showRole` draws the whole tab and remembers the hero, on whom the tap handlers then act. The
 * reply raises `upUpdate`, which shows the window again. Drawing and soaring both take their
 * counts from `held`, so the button and the check behind it agree.
 */
import { Items } from '../../config/items';
import { ItemDefinition } from '../../config/tables/ItemDefinition';
import { UI_ID_HEROAWAKEN } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { linkButton } from '../../core/ui/SignButton';
import { paper, SCREEN, TABS } from '../../core/ui/style';
import { AutoUtil } from '../../core/util/AutoUtil';
import { TAP } from '../../engine/component';
import { button, checkBox, group, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { BagData } from '../../player/bag/BagData';
import type { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { showSources } from '../../widgets/dialogs/GetFromPanel';
import { frameOf, iconOf } from '../../widgets/goods/itemCells';
import { costCell } from '../../widgets/heroes/growth';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { visit } from '../../widgets/visit';
import { AwakenTab, gains, PAPER_HEIGHT, showSoaring } from './AwakenTab';
import { RoleAwakenData } from './RoleAwakenData';
import { RoleAwakeHYnEvent } from './RoleAwakenEvents';
import { RoleAwakenPanel1 } from './RoleAwakenPanel';
import { STEPS_OF_LAYER } from './rules';
import { HeroAwakenSoarDefinition } from './tables';

/**
 * Top of the row of prices. The notes that take the place of the prices are set from it too.
 */
const PRICE_Y = 168;
const countAt = { x: -14, y: 68, width: 92, align: 'center' } as const;

/**
 * The group `costs`, the hint `early` with its link, and `noteMax` lie over the same part of the
 * paper. `showRole` makes one of the three visible at a time.
 */
const RoleAwakenDWPanelSkin = skin(
  'RoleAwakenDWPanelSkin',
  { ...SCREEN, touchThrough: true },
  paper(
    { bottom: TABS, height: PAPER_HEIGHT },
    gains,
    group(
      'costs',
      { width: 616, height: PAPER_HEIGHT },
      costCell('jadeFrame', 'jade', 'jadeCount', { x: 34, y: PRICE_Y, countAt }),
      costCell('copyFrame', 'copy', 'copyCount', { x: 134, y: PRICE_Y, countAt }),
      costCell('anyJadeFrame', 'anyJade', 'anyJadeCount', { x: 234, y: PRICE_Y, countAt }),
      checkBox('istrue', { x: 324, y: PRICE_Y + 8 }),
      label('note2', {
        look: 'noteOnPaper',
        x: 304,
        y: PRICE_Y + 70,
        width: 100,
        align: 'center',
        fit: true,
        textId: 1004938 /* 可代魂玉 */,
      }),
      button('btn', { x: 424, y: PRICE_Y + 12, width: 172, textId: 1004901 /* 飞升 */ }),
    ),
    label('early', { look: 'onPaper', left: 16, right: 16, y: PRICE_Y + 6, align: 'center' }),
    linkButton('toAwakening', {
      look: 'onPaper',
      textId: 1004942 /* 去觉醒 */,
      centerX: 0,
      y: PRICE_Y + 44,
      width: 240,
    }),
    // “已经飞升到顶”
    label('noteMax', { look: 'onPaper', left: 16, right: 16, y: PRICE_Y + 34, align: 'center', textId: 1004940 }),
  ),
);

/** The tab where heroes soar who have awakened far enough. */
export class RoleAwakenDWPanel extends skinned(AwakenTab, RoleAwakenDWPanelSkin) {
  /**
   * Undefined until the first `showRole`, which is why the handlers check it.
   */
  private hero?: HeroVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.watch(RoleAwakenData.instance, ['upUpdate'], () => RoleAwakenPanel1.instance.show());
    this.btn.on(TAP, () => this.soar());
    this.toAwakening.on(TAP, () => visit(`1,${UI_ID_HEROAWAKEN},0`));
    // The tick goes into the count of jades, so the count and the state of the button have to be
    // worked out again.
    this.istrue.on(TAP, () => this.hero && this.showRole(this.hero));
    this.jade.on(TAP, () => this.hero && showSources(ItemDefinition.instance.getVo(this.hero.awaken)));
    this.anyJade.on(TAP, () => showSources(ItemDefinition.instance.getVo(Items.anyJade)));
    this.copy.on(TAP, () => this.hero && RoleTip.instance.show(this.hero));
  }

  showRole(hero: HeroVo): void {
    this.hero = hero;
    RoleAwakenData.instance.heroPid1 = hero.id;
    // Undefined once the hero has made the last step. Then neither prices nor the hint apply, and
    // `noteMax` shows.
    const next = showSoaring(this.lb, [this.att0, this.att1, this.att2, this.att3], hero);
    const isEarly = !!next && hero.awakenLv < next.need_awaken;
    this.costs.visible = !!next && !isEarly;
    this.early.visible = this.toAwakening.visible = isEarly;
    this.noteMax.visible = !next;
    if (!next) return;
    // Splits the needed steps into full layers and the rest: if a layer had 10 steps, 25 would
    // read as layer 2 and step 5.
    this.early.text = getLanguage(
      1004941 /* 觉醒到{0}重{… */,
      Math.floor(next.need_awaken / STEPS_OF_LAYER),
      next.need_awaken % STEPS_OF_LAYER,
    );
    const [jades, copies] = this.held(hero);
    // One shortage is enough: with 40 of 30 jades but 1 of 2 copies, the button refuses.
    this.btn.refuses = jades < next.cost_hero_awaken || copies < next.cost_hero;
    // The order must match the frames and pictures below. The hero stands in the middle, since the
    // second price is paid in heroes of the same kind.
    const items = [ItemDefinition.instance.getVo(hero.awaken), hero, ItemDefinition.instance.getVo(Items.anyJade)];
    [this.jadeFrame, this.copyFrame, this.anyJadeFrame].forEach((frame, k) => {
      frame.source = frameOf(items[k].quality);
    });
    [this.jade, this.copy, this.anyJade].forEach((picture, k) => {
      picture.source = iconOf(items[k]);
    });
    this.jadeCount.runs = AutoUtil.getCountStr(jades, next.cost_hero_awaken, false);
    this.copyCount.runs = AutoUtil.getCountStr(copies, next.cost_hero, false);
    // This is the plain stock, whether or not the box is ticked, as these jades have no price of
    // their own.
    this.anyJadeCount.text = BagData.instance.getCount(Items.anyJade);
  }

  /** How many jades and how many spare heroes of the same kind the player has. */
  private held(hero: HeroVo): [jades: number, copies: number] {
    const { quality, heroId } = hero;
    return [
      RoleAwakenData.instance.getJades(hero, 'soar', this.istrue.selected),
      RoleData.instance.getBagListNum(quality, heroId),
    ];
  }

  /**
   * Looks up the row and the goods again instead of relying on what was drawn. It doesn't compare
   * `need_awaken`, because the button lies in `costs`, which stays hidden until the hero has
   * awakened far enough.
   */
  private soar(): void {
    const { hero } = this;
    const next = hero && HeroAwakenSoarDefinition.instance.find(hero.quality, hero.soarLv + 1);
    if (!next) return;
    const [jades, copies] = this.held(hero);
    // Copies come first, so a player who lacks both is told about the copies.
    if (copies < next.cost_hero) ErrorCode.addCode(Codes.noCopies);
    else if (jades < next.cost_hero_awaken) ErrorCode.addCode(Codes.noJades);
    else {
      // Made before the question is asked, so the request keeps this hero's id even if `showRole`
      // gets another hero before the player agrees.
      const event = new RoleAwakeHYnEvent({ id: hero.id });
      // “飞升会用掉魂玉和同名英雄，确定吗…”
      Alert.instance.show(getLanguage(1004944), () => MvcEventDispatcher.dispatch(UI_ID_HEROAWAKEN, event));
    }
  }
}
