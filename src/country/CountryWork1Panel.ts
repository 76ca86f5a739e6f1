/*
 * Lets the player pick the length of a job at one trade and start it. The trade and the chosen
 * index are the whole state: the offers are looked up from the trade, and fill() redraws rewards,
 * lengths and cost from both. Starting checks the work points first. If another job is running, an
 * alert then asks for gold before the event goes out.
 */
import { Attempts } from '../config/attempts';
import { getRewards } from '../config/formats/rewards';
import { Guides } from '../config/guides';
import { UI_ID_COUNTRY_DATING } from '../core/constants';
import { tellFeatures } from '../core/feature';
import { MvcEventDispatcher } from '../core/mvc/events';
import { Codes } from '../core/text/codes';
import { ErrorCode } from '../core/text/ErrorCode';
import { getLanguage } from '../core/text/LanguageManager';
import { Dialog } from '../core/ui/Dialog';
import { popup } from '../core/ui/popup';
import { heading, plusButton, SCREEN } from '../core/ui/style';
import { AutoUtil } from '../core/util/AutoUtil';
import { closest, TAP, type Touch } from '../engine/component';
import { button, image, label, list, richLabel } from '../engine/kit';
import { single } from '../engine/single';
import { skin, skinned } from '../engine/skin';
import { RoleData } from '../player/RoleData';
import { strip } from '../widgets/blocks';
import { Alert } from '../widgets/dialogs/Alert';
import { MaoXianBuyPanel } from '../widgets/dialogs/MaoXianBuyPanel';
import { showTappedItem } from '../widgets/dialogs/ShowRewardPanel';
import { GgzjGongJRender } from '../widgets/modes/GgzjGongJRender';
import { CountryData, type Trade } from './CountryData';
import { CountryWorkEvent } from './CountryEvents';
import { CountryNumRender, SPANS } from './CountryNumRender';
import { CountryWorkDefinition, type CountryWorkVo } from './tables';

/**
 * Text ids of the titles, by trade.
 */
const titles = { 1: 1006404 /* 上山采药 */, 2: 1006405 /* 下河捕鱼 */, 3: 1006406 /* 进山伐木 */ };

const CountryWork1PanelSkin = skin(
  'CountryWork1PanelSkin',
  SCREEN,
  popup(
    'panel',
    { height: 714, title: 'title', close: 'closeBtn' },
    image('view', { x: 10, y: 10, touchEnabled: false }),
    heading({ y: 194, textId: 1006423 /* 可能获得 */ }),
    strip('bar', 'prospects', {
      x: 20,
      y: 234,
      width: 544,
      height: 126,
      gap: 0,
      itemRenderer: () => GgzjGongJRender,
    }),
    heading({ y: 370, textId: 1006426 /* 工作时长 */ }),
    list('spans', { ...SPANS, itemRenderer: () => CountryNumRender }),
    label('xb1', { look: 'onPaper', x: 30, y: 548 }),
    richLabel('cost', { look: 'onPaper', x: 102, y: 548, width: 100, fit: true }),
    plusButton('addBtn', { x: 198, y: 540, width: 44, height: 44 }),
    button('btn', { centerX: 0, y: 608, width: 236, height: 76, kind: 'main', textId: 1006425 /* 开工 */ }),
  ),
);

/**
 * Opens the purchase of work points. It is exported so that other screens can offer the same
 * popup.
 */
export const buyWorkPoints = (): void =>
  MaoXianBuyPanel.instance.show(Attempts.work, 1006473 /* 购买工分 */, 1006474 /* 获得{0}工分 */, false);

/** Offers a job: for how long, and what it brings. */
export class CountryWork1Panel extends skinned(Dialog, CountryWork1PanelSkin) {
  static get instance(): CountryWork1Panel {
    return single(CountryWork1Panel);
  }

  private trade: Trade = 1;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.xb1.text = `${getLanguage(1006410 /* 工分 */)}：`;
    // Work points can change while the popup is open, for example after a purchase with the plus
    // button. Just the cost line depends on them, so the lists stay as they are.
    this.watch(CountryData.instance, ['work'], this.showCost);
    this.prospects.on(TAP, showTappedItem);
    this.spans.on(TAP, ({ target }: Touch) => {
      const cell = closest(target, CountryNumRender);
      // A tap between the cells finds no cell, and a tap on the chosen length would change
      // nothing. Both end here.
      if (!cell || cell.data.idx === this.curIdx) return;
      this.curIdx = cell.data.idx;
      this.fill();
    });
    this.addBtn.on(TAP, buyWorkPoints);
    this.btn.on(TAP, () => this.begin());
  }

  override show(trade: Trade): void {
    super.show();
    // The trade and the index have to be set before fill(), which reads the offers through them.
    // The index goes back to 0 because the popup is a single shared instance and would otherwise
    // keep the choice made for the last trade.
    this.trade = trade;
    this.curIdx = 0;
    this.title.text = getLanguage(titles[trade]);
    this.view.source = `work_json.view${trade}`;
    this.fill();
    tellFeatures('guideStep', Guides.country, 2);
  }

  private get offers(): CountryWorkVo[] {
    return CountryWorkDefinition.instance.getList(this.trade);
  }

  private fill(): void {
    const { offers, curIdx } = this;
    this.prospects.dataProvider = getRewards(offers[curIdx].client_reward);
    // The list is built anew at each choice, since each entry carries its own isChosen mark. With
    // three offers and curIdx 1, the marks are false, true, false.
    this.spans.dataProvider = offers.map((offer, idx) => ({ offer, idx, isChosen: idx === curIdx }));
    this.showCost();
  }
  private showCost(): void {
    const { points } = this.offers[this.curIdx];
    // Compares the points the player has with the points the chosen offer needs.
    this.cost.runs = AutoUtil.getCountStr(CountryData.instance.work, points, false, '#b3261a');
  }

  private begin(): void {
    const country = CountryData.instance;
    const { points, price, hours, workId } = this.offers[this.curIdx];
    // Trade and offer are fixed here, before the popup hides. What the player sees or picks later
    // can't change the job they agreed to.
    const event = new CountryWorkEvent({ workType: this.trade, param: workId });
    const begin = () => MvcEventDispatcher.dispatch(UI_ID_COUNTRY_DATING, event);
    tellFeatures('guideStep', Guides.country, 3);
    this.hide();
    // Too few points end the attempt before gold is mentioned. A count of 1 means that no other
    // job is in the way, so the job starts without a question.
    if (country.work < points) ErrorCode.addCode(Codes.noWorkPoints);
    else if (country.getRenShu() === 1) begin();
    else {
      // The other job may end while this question is open. Then its text changes, and the price can't be accepted any
      // more.
      const question = () =>
        country.getRenShu() === 1 ? undefined : getLanguage(1006420 /* 同时再做一份{0… */, hours, price);
      // The alert gets the function and not its text, so that it can ask again while it is open.
      // For a second job of 2 hours at 40 gold, the text names both numbers until the other job
      // ends, and then it becomes undefined.
      Alert.instance.show(question, () => {
        // Gold is compared at the moment of agreement, because the player may have spent some
        // while the alert was open.
        if (RoleData.instance.gold >= price) begin();
        else ErrorCode.addCode(Codes.tooDear);
      });
    }
  }
}
