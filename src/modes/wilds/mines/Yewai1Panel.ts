/*
 * Runs the mine screen: the player's own mine, five places for other players' mines and a bar of
 * buttons. Taps become popups or events, the mine commands write the server's answers into
 * YewaiData, and the counters watched in childrenCreated() call the matching redraw. Countdowns
 * that end ask the server again, so the screen follows the mines without a tap. Limits such as
 * attempts and gold are checked here before a popup opens.
 */
import { Attempts } from '../../../config/attempts';
import { getRewards } from '../../../config/formats/rewards';
import { GRADES } from '../../../config/grades';
import { Guides } from '../../../config/guides';
import { tuned } from '../../../config/loading/ConfigDefinition';
import { Periods } from '../../../config/periods';
import { RedDots } from '../../../config/redDots';
import { Tuning } from '../../../config/tuning';
import { EffectUtil } from '../../../core/anim/EffectUtil';
import { ShopBuyShowPanel } from '../../../core/anim/ShopBuyShowPanel';
import { UI_ID_YEWAI } from '../../../core/constants';
import { tellFeatures } from '../../../core/feature';
import { type MvcEvent, MvcEventDispatcher } from '../../../core/mvc/events';
import { RmList } from '../../../core/net/RmList';
import { SocketService } from '../../../core/net/SocketService';
import { HongDianData } from '../../../core/redDots/HongDianData';
import { Codes } from '../../../core/text/codes';
import { ErrorCode } from '../../../core/text/ErrorCode';
import { getLanguage } from '../../../core/text/LanguageManager';
import { countDown, stopCountdown, timeLeft } from '../../../core/time/countdown';
import { TimeUtil } from '../../../core/time/TimeUtil';
import { inMiddle, paper, plusButton, SCREEN, TABS } from '../../../core/ui/style';
import { UIPanel } from '../../../core/ui/UIComponent';
import { closest, TAP, type Touch } from '../../../engine/component';
import { button, image, label, richLabel } from '../../../engine/kit';
import { each, skin, skinned } from '../../../engine/skin';
import { SECOND } from '../../../engine/units';
import { RoleData } from '../../../player/RoleData';
import { VipPowerDefinition } from '../../../shop/vip/tables';
import { VipData } from '../../../shop/vip/VipData';
import { BuyTimesPanel } from '../../../widgets/dialogs/BuyTimesPanel';
import { GoldAlertPanel } from '../../../widgets/dialogs/GoldAlertPanel';
import { RulePanel } from '../../../widgets/dialogs/RulePanel';
import { type ItemRecord, iconOf } from '../../../widgets/goods/itemCells';
import { RecordPanel } from '../../../widgets/log/RecordPanel';
import { gradeOf } from '../../../widgets/modes/grades';
import { raidHead } from '../../../widgets/modes/raids';
import { showLeft } from '../../../widgets/modes/showLeft';
import { restingButton } from '../../../widgets/RestingButton';
import { Rights } from '../../siege/rules';
import { showRight } from '../../siege/showRight';
import { YewaiDefinition } from '../tables';
import { YewaiData, type YewaiDiggingsInfo } from '../YewaiData';
import { YewaiEvent, YewaiHuanEvent, YewaiSuduEvent } from '../YewaiEvents';
import { mineSpot, ownMine, YewaiRender } from './MineSpots';
import { MINE_LOG, TRIES } from './rules';
import { YewaiDrawPanel } from './YewaiDrawPanel';
import { YewaiMaiPanel } from './YewaiMaiPanel';
import { YewaiPanel } from './YewaiPanel';
import { YewaiRewardPanel } from './YewaiRewardPanel';

const LAST_DEPTH = 4;

/** Places of the other players' mines, and whether the figure there looks to the left. */
const places = [
  [142, 295, false],
  [480, 345, true],
  [200, 530, true],
  [540, 610, false],
  [320, 755, true],
] as const;
/**
 * Where the light effect plays when a mine begins, measured inside the middle group. begin() adds
 * the group's own y to it.
 */
const LIGHT_PLACE = { x: 365, y: 419 };

const Yewai1PanelSkin = skin(
  'Yewai1PanelSkin',
  { ...SCREEN, touchThrough: true },
  image('bg', { centerX: 0, centerY: 0, touchEnabled: false }),
  inMiddle(
    1136,
    ownMine('own', { x: 256, y: 340, visible: false }),
    each('spot', places.length, (k) => mineSpot({ x: places[k][0] - 70, y: places[k][1] - 100, visible: false })),
  ),
  raidHead('217_json.log'),
  paper(
    { bottom: TABS, height: 120 },
    richLabel('buyCount', { look: 'onPaper', x: 18, y: 24, width: 110, fit: true }),
    plusButton('addBtn', { x: 128, y: 12, width: 50, height: 50 }),
    richLabel('fireCount', { look: 'onPaper', x: 18, y: 66, width: 100, fit: true }),
    label('timeLb', { look: 'noteOnPaper', x: 122, y: 69, width: 78, fit: true }),
    restingButton('refreshBtn', { x: 200, y: 28, width: 116, kind: 'second', textId: 1002814 /* 换一批 */ }),
    button('lookBtn', { x: 320, y: 28, width: 106, kind: 'second', textId: 1002813 /* 勘探 */ }),
    button('buyBtn', { x: 430, y: 24, width: 172, height: 72 }),
  ),
);

const ask = (event: MvcEvent): void => MvcEventDispatcher.dispatch(UI_ID_YEWAI, event);
const askMine = (): void => ask(new YewaiEvent({ opens: true }));

/** The player's own mine in the light, with other players' mines around it. */
export class Yewai1Panel extends skinned(UIPanel, Yewai1PanelSkin) {
  /**
   * The spots in the order of places, so one index fits both. A place is where the figure stands,
   * 70 and 100 inside its spot: the place at 142, 295 has its spot at 72, 195.
   */
  private get spots(): YewaiRender[] {
    return places.map((_, k) => this[`spot${k}`]);
  }

  protected override childrenCreated(): void {
    super.childrenCreated();
    const wilds = YewaiData.instance;
    this.watch(wilds, ['update', 'updateChange'], this.refresh);
    this.watch(wilds, ['pickupdate'], this.begin);
    this.watch(wilds, ['countpdate'], this.showCounts);
    this.watch(wilds, ['mvcUpdate'], this.showOthers);
    // cdChange is raised by the server's answer, so a request that fails does not make the button
    // rest.
    this.watch(wilds, ['cdChange'], () => this.refreshBtn.rest());
    this.watch(wilds, ['lingqUpdate'], this.claimed);
    // A raid changes both the count on the robbed mine and the player's own raids left.
    this.watch(wilds, ['luedUpdate'], () => {
      this.showOthers();
      this.showCounts();
    });
    this.display(HongDianData.instance, ['update'], this.showNews);
    this.listen();
  }

  private listen(): void {
    this.ruleBtn.on(TAP, () => RulePanel.instance.show(1005032 /* 一 {0}随缘挖… */, 6));
    this.recordBtn.on(TAP, () => {
      // Opening the log counts as having seen the raids, so the red dot goes.
      HongDianData.instance.delHongdian(RedDots.mineRobbed);
      RecordPanel.instance.show(MINE_LOG, 1002832 /* 野外记录 */);
    });
    this.addBtn.on(TAP, () => BuyTimesPanel.instance.show(VipPowerDefinition.instance.getVo(Attempts.mines)));
    this.refreshBtn.on(TAP, () => ask(new YewaiHuanEvent()));
    this.lookBtn.on(TAP, () => this.look());
    // One button does two jobs. refresh() gives it the text and icon that fit the same test of
    // myKuang.
    this.buyBtn.on(TAP, () => (YewaiData.instance.myKuang ? this.speedUp() : this.choose()));
    // Listens on the whole panel. Taps outside a spot, or on a spot without a mine, find no data
    // and do nothing.
    this.on(TAP, ({ target }: Touch) => {
      const mine = closest(target, YewaiRender)?.data;
      if (mine) this.visit(mine);
    });
  }

  override show(): void {
    this.showRight();
    super.show();
    this.tick(() => this.showRight());
    // The request carries opens, so its reply also asks for the number of mining attempts, which
    // showCounts() needs.
    askMine();
    tellFeatures('guideStep', Guides.mines, 1);
  }

  private refresh(): void {
    const { level, myKuang, endSec, reward } = YewaiData.instance;
    this.bg.source = `217_bg${level}_jpg`;
    this.lb.text = getLanguage(1002837 /* 矿洞第{0}层 */, level);
    // The text for the next depth is cut at ";" and its first piece is what the player needs.
    // Where there is no text, need is empty.
    const [need] = YewaiDefinition.instance.getShopBuyType(level + 1)?.split(';') ?? [''];
    // Below depth 4 the line tells what the next depth needs. At depth 4 it says that there is
    // none further.
    this.lb1.text = level < LAST_DEPTH ? getLanguage(1002838 /* {0}级… */, need) : getLanguage(1002840 /* 已经到了… */);
    this.own.refresh();
    // Gives undefined without a mine, so the coin shows only beside the price for speeding up.
    this.buyBtn.icon = myKuang && 'gold_png';
    // “加速” “选矿”
    this.buyBtn.text = myKuang ? `${getLanguage(1002222)} ${tuned(Tuning.fasterMine)}` : getLanguage(1002812);
    this.showCounts();
    // After the popup is closed, the mine and its reward stay in YewaiData until the server
    // answers. Without this test a redraw in between would open the popup again.
    const isClaiming = SocketService.instance.isAsking(RmList.WAR_YEWAILINGQU, {});
    // Up to 1000 milliseconds left counts as done, so a small difference between the clocks does
    // not hold the popup back.
    if (myKuang && reward && timeLeft(endSec) <= 1000 && !isClaiming) YewaiDrawPanel.instance.show(myKuang);
  }

  private showCounts(): void {
    const { plunderNum, nextUpdateSec } = YewaiData.instance;
    const most = VipData.instance.getTimesBase(Attempts.mines);
    showLeft(this.buyCount, 1002816 /* 采矿 */, VipData.instance.getLastTime(Attempts.mines), most);
    showLeft(this.fireCount, 1002815 /* 掠夺 */, plunderNum, tuned(Tuning.minePlunders));
    // Ends the earlier countdown first, since this method runs after many kinds of change and the
    // label may now have to stay hidden.
    stopCountdown(this.timeLb);
    // The time until the next raid matters only while some are used up. With the full number left,
    // or a time already past, the label is hidden.
    this.timeLb.visible = plunderNum < tuned(Tuning.minePlunders) && timeLeft(nextUpdateSec) > 0;
    if (!this.timeLb.visible) return;
    countDown(this.timeLb, nextUpdateSec, { text: (left) => `(${TimeUtil.format(left, true)})`, done: askMine });
  }

  private showOthers(): void {
    const { kuamgList } = YewaiData.instance;
    // With fewer mines than places, the missing entries are undefined and their spots are hidden.
    for (const [k, spot] of this.spots.entries()) spot.show(kuamgList[k], places[k][2], k);
    // Mines beyond the five places are not drawn, so their ends don't count. If the drawn ones end
    // in 5000 and 3000 milliseconds, the next request goes out after 3000.
    const ends = kuamgList.slice(0, places.length).map(({ endSec }) => timeLeft(endSec));
    // When one of these mines is done, the server sends another one for its place.
    if (ends.length) this.after(Math.min(...ends), askMine, 'others');
  }

  private showRight(): void {
    showRight(this, Rights.mines, 1002668 /* 野外采矿的收益提… */);
  }

  private showNews(): void {
    this.note.visible = HongDianData.instance.getState(RedDots.mineRobbed);
    this.renrder.show(Periods.mines);
  }

  /** Called when the player has begun a mine. */
  private begin(): void {
    // Draws the new mine and its countdown before the light effect plays at its place.
    this.refresh();
    EffectUtil.showEft('guanquan', LIGHT_PLACE.x, LIGHT_PLACE.y + this.grpMid.y, { scaleX: 1.5, scaleY: 1.5 });
  }

  /**
   * Runs when the claim is answered, while the reward is still in YewaiData. Each item is shown as
   * gained, and then the state without the old mine is requested.
   */
  private claimed(): void {
    for (const item of getRewards(YewaiData.instance.reward) as ItemRecord[]) {
      ShopBuyShowPanel.show(iconOf(item), item.num);
    }
    askMine();
  }

  /**
   * Prospecting needs a free mine and an attempt. A running mine is told first, even if no
   * attempts are left either.
   */
  private look(): void {
    if (YewaiData.instance.myKuang) ErrorCode.addCode(Codes.digging);
    else if (VipData.instance.getLastTime(Attempts.mines) <= 0) ErrorCode.addCode(Codes.noDigs);
    else YewaiPanel.instance.show();
  }

  /**
   * Reached when the player has no mine. A vein already found by prospecting blocks the free
   * choice, and that is told before a lack of attempts.
   */
  private choose(): void {
    if (YewaiData.instance.findNum) ErrorCode.addCode(Codes.veinFound);
    else if (VipData.instance.getLastTime(Attempts.mines) <= 0) ErrorCode.addCode(Codes.noDigs);
    else YewaiMaiPanel.instance.show();
  }

  private speedUp(): void {
    const { endSec } = YewaiData.instance;
    // The least time is tuned in seconds and timeLeft() gives milliseconds, hence the factor. If
    // the least were 600, a mine with 599 seconds left would be refused.
    if (timeLeft(endSec) < tuned(Tuning.fasterMineLeast) * SECOND) ErrorCode.addCode(Codes.soonDone);
    else if (RoleData.instance.gold < tuned(Tuning.fasterMine)) ErrorCode.addCode(Codes.tooDear);
    else
      GoldAlertPanel.instance.show(
        () => tuned(Tuning.fasterMine),
        () => ask(new YewaiSuduEvent()),
        getLanguage(1002829 /* 工匠们加把劲，提… */),
      );
  }

  /**
   * Tells the first reason why a mine can't be robbed: its grade, its end, then the number of
   * raids on it. The time is tested at the tap, because a mine may run out while it is still
   * drawn. The raid count includes the player's own raids, which the raid command adds at once.
   */
  private visit(mine: YewaiDiggingsInfo): void {
    if (gradeOf(mine.type) === GRADES) ErrorCode.addCode(Codes.mineSafe);
    else if (timeLeft(mine.endSec) <= 0) ErrorCode.addCode(Codes.mineOver);
    else if (mine.recPlunderNum >= TRIES) ErrorCode.addCode(100151 /* 这里已经被掠夺三… */);
    else YewaiRewardPanel.instance.show(mine);
  }
}
