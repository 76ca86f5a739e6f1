/*
 * Shows the featured hero with the count of draws and the remaining time, and lets the player draw
 * one hero or ten. Each show asks the server for the featured hero; the answer is stored in
 * ShenMiShopData, whose roleupdate counter then leads to showFeatured. A draw goes through a check
 * of the coins and a confirmation before its event is sent, and its reply raises the same counter.
 * Coins and points come from RoleData and are redrawn separately by showPoints.
 */
import { inColor } from '../../config/formats/logValues';
import { getRewards } from '../../config/formats/rewards';
import { Halls } from '../../config/halls';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { UI_ID_SHENMISHOP } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { Codes } from '../../core/text/codes';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import { linkButton } from '../../core/ui/SignButton';
import { amount, clockWell, HEADER, paper, redDot, ribbonTitle, SCREEN, screenBackdrop } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import { AutoUtil } from '../../core/util/AutoUtil';
import { UIUtil } from '../../core/util/UIUtil';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { area, button, group, image, label, progressBar, richLabel } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { HeroVo } from '../../player/hero/HeroVo';
import { RoleData } from '../../player/RoleData';
import { Alert } from '../../widgets/dialogs/Alert';
import { RulePanel } from '../../widgets/dialogs/RulePanel';
import { rewardCell, tint } from '../../widgets/goods/itemCells';
import { RecruitShopPanel } from '../../widgets/goods/RecruitShopPanel';
import { RoleTip } from '../../widgets/heroes/RoleTip';
import { ShopDefinition } from '../tables';
import { STRIP_HEIGHT } from './ShenMiGoodsPanel';
import { ShenMiRolePanel1 } from './ShenMiRolePanel1';
import { ENOUGH_POINTS, ShenMiShopData } from './ShenMiShopData';
import { ShenMiRole1Event, ShenMiRoleEvent } from './ShenMiShopEvents';

/**
 * These entries are turned into amounts by tuned at the place of use, for the labels as well as
 * for the check in draw.
 */
const [one, ten] = Tuning.mysteryHeroes;
const [pointsOfOne, pointsOfTen] = Tuning.mysteryHeroPoints;
/**
 * The order counts: childrenCreated gives the first entry to the left button and the second to the
 * right one. The id is sent to the server as it stands.
 */
const draws = [
  { id: 1, price: one, points: pointsOfOne, text: 1005334 /* 招一位 */ },
  { id: 10, price: ten, points: pointsOfTen, text: 1005335 /* 招十位 */ },
] as const;

/**
 * Used for the paper and for the lower edge of the group above it, so that the hero's area ends
 * where the paper begins.
 */
const PANEL_HEIGHT = 240;
const STAGE_HEIGHT = 536;

const ShenMiRolePanelSkin = skin(
  'ShenMiRolePanelSkin',
  SCREEN,
  screenBackdrop('241_bg_jpg'),
  group(
    'grpMid',
    { left: 0, right: 0, top: HEADER, bottom: STRIP_HEIGHT + PANEL_HEIGHT },
    group(
      'stage',
      { width: 640, height: STAGE_HEIGHT, centerY: 0 },
      image({ source: '241_json.carpet', x: 184, y: 446, touchEnabled: false }),
      area('hero', { x: 190, y: 110, width: 260, height: 390 }),
    ),
    ribbonTitle('name', { x: 140, y: 8, width: 360 }),
    image('quality', { x: 190, y: 4, width: 54, height: 54, touchEnabled: false }),
    clockWell('time', { ground: 'timeGround', x: 16, y: 92, width: 200 }),
    rewardCell('portrait', { x: 16, y: 152 }),
    linkButton('rules', { right: 12, y: 96, width: 156, textId: 1005331 /* 神秘招募规则 */ }),
    button('viewBtn', { right: 12, y: 152, width: 156, height: 58, kind: 'second', textId: 1005332 /* 英雄一览 */ }),
    button(
      'exchangeBtn',
      { right: 12, y: 218, width: 156, height: 58, kind: 'second', textId: 1005333 /* 积分兑换 */ },
      redDot('note'),
    ),
  ),
  paper(
    'panel',
    { bottom: STRIP_HEIGHT, height: PANEL_HEIGHT },
    amount('count', { x: 30, y: 22, width: 130, icon: 'dragon_coin_png' }),
    amount('countLb', { right: 20, y: 22, width: 130, icon: 'zhaomujifen_png' }),
    progressBar('hp', { x: 174, y: 22, width: 270, height: 32 }),
    richLabel('promise', { look: 'noteOnPaper', centerX: 0, y: 64, width: 592, align: 'center', fit: true }),
    button('recruitBtn', { x: 44, y: 100, width: 240, height: 72, kind: 'second' }),
    button('allBtn', { right: 44, y: 100, width: 240, height: 72 }),
    label('gainOne', { look: 'noteOnPaper', x: 44, y: 186, width: 240, align: 'center', fit: true }),
    label('gainAll', { look: 'noteOnPaper', right: 44, y: 186, width: 240, align: 'center', fit: true }),
  ),
);

/**
 * The tab where players draw heroes for dragon coins. Each week features one of the best heroes, who comes at the
 * latest after a certain number of draws.
 */
export class ShenMiRolePanel extends skinned(UIPanel, ShenMiRolePanelSkin) {
  /**
   * Stays empty until showFeatured has found a hero; until then, taps on the figure and the
   * portrait do nothing.
   */
  private featured?: HeroVo;

  protected override childrenCreated(): void {
    super.childrenCreated();
    const shop = ShenMiShopData.instance;
    this.display(shop, ['roleupdate'], this.showFeatured);
    // When the draw begins or ends, the stored hero and count may no longer hold, so they are
    // asked for again and not just redrawn.
    this.watch(shop, ['roleupdate1'], this.ask);
    this.display(RoleData.instance, ['hero_point', 'dragon_coin'], this.showPoints);
    draws.forEach(({ id, price, points, text }, k) => {
      // The index k is 0 for the single draw and 1 for the ten, which selects the button and the
      // label below it.
      const [btn, get] = k ? [this.allBtn, this.gainAll] : [this.recruitBtn, this.gainOne];
      btn.icon = 'dragon_coin_png';
      btn.text = `${tuned(price)} ${getLanguage(text)}`;
      get.text = `${getLanguage(1005337 /* 附赠招募积分 */)} x${tuned(points)}`;
      btn.on(TAP, () => this.draw(id));
    });
    // The handler reads the featured hero at the moment of the tap, so it need not be attached
    // again when another hero is featured.
    for (const part of [this.hero, this.portrait])
      part.on(TAP, () => this.featured && RoleTip.instance.show(this.featured));
    this.viewBtn.on(TAP, () => ShenMiRolePanel1.instance.show());
    this.exchangeBtn.on(TAP, () => RecruitShopPanel.instance.show(Halls.mysteryHeroes));
    this.rules.on(TAP, () => RulePanel.instance.show(1005345 /* 1. 龙… */, 0, getLanguage(1005331 /* 神秘招募… */)));
  }

  /**
   * Asks on every opening, because the count and the end time held here may be out of date.
   */
  override show(): void {
    super.show();
    this.ask();
  }

  private ask(): void {
    MvcEventDispatcher.dispatch(UI_ID_SHENMISHOP, new ShenMiRole1Event());
  }

  private showPoints(): void {
    const { dragon_coin, hero_point } = RoleData.instance;
    this.count.text = AutoUtil.getNumberStr(dragon_coin);
    this.countLb.text = AutoUtil.getNumberStr(hero_point);
    // The limit is the one that noteOf uses for the tab, so the points light both red dots from
    // the same number on.
    this.note.visible = hero_point >= ENOUGH_POINTS;
  }

  /**
   * Draws everything that depends on the featured hero. It runs after each change of roleupdate
   * and once more when the countdown ends, so it must bear being repeated.
   */
  private showFeatured(): void {
    const shop = ShenMiShopData.instance;
    const { reward, condition } = ShopDefinition.instance.getVo(shop.heroId);
    const [hero] = getRewards(reward);
    // The first reward of the goods has to be a hero. If it is not, the panel keeps what it showed
    // before, including the former hero and countdown.
    if (!(hero instanceof HeroVo)) return;
    this.featured = hero;
    // Replies to draws simply add to roleNum, so the count can pass the limit and is wrapped here.
    // With a condition of 30, a count of 35 becomes 5 and a count of 30 becomes 0. The result is
    // written back to the shared data, so that later draws add to the wrapped count. Without the
    // check for a condition of 0, the remainder would be NaN.
    if (condition && shop.roleNum >= condition) shop.roleNum %= condition;
    this.name.text = hero.name;
    tint(this.name, hero.quality);
    this.quality.source = `ui_q${hero.quality}_png`;
    this.portrait.data = hero;
    // The carpet is the first child of the stage, so index 1 places the figure in front of it.
    UIUtil.showMc(this.stage, `${hero.pic}_l`, { name: 'featured', x: 320, y: 486, scale: 0.7, index: 1 });
    assign(this.hp, { maximum: condition, value: shop.roleNum, text: '' });
    // Must come after the wrapping above, so that the text and the bar show the same count.
    const progress = getLanguage(1005344 /* {0}/{1} */, shop.roleNum, condition);
    this.promise.markup = getLanguage(1005336 /* 已招{0}位，招… */, inColor('#28721a', progress));
    const isOn = timeLeft(shop.updateTime) > 0;
    this.timeGround.visible = isOn;
    if (isOn) {
      const text = (left: number) => getLanguage(1005338 /* 剩余 */) + TimeUtil.formatDays(left);
      // At the end the method runs again. With no time left it then takes the other branch, which
      // hides the clock's ground and stops the countdown.
      countDown(this.time, shop.updateTime, { text, done: () => this.showFeatured() });
    } else stopCountdown(this.time);
  }

  /**
   * Sends nothing by itself: the event leaves only from the second callback of the confirmation.
   */
  private draw(id: 1 | 10): void {
    const price = tuned(id === 1 ? one : ten);
    // Having exactly the price is enough. With less, the player gets a message and no dialog
    // opens.
    if (RoleData.instance.dragon_coin < price) ErrorCode.addCode(Codes.noDragonCoins);
    else {
      const { heroId } = ShenMiShopData.instance;
      // The hero can change while the dialog is open, as a reply may store another heroId. The id
      // from the moment of the tap is therefore kept and compared with the current one. As soon as
      // they differ, the text callback returns undefined instead of a question about a hero who is
      // no longer featured.
      const isFeatured = () => ShenMiShopData.instance.heroId === heroId;
      Alert.instance.show(
        () => (isFeatured() ? getLanguage(1005342 /* 要花费{0}龙纹… */, price) : undefined),
        () => MvcEventDispatcher.dispatch(UI_ID_SHENMISHOP, new ShenMiRoleEvent({ id })),
      );
    }
  }
}
