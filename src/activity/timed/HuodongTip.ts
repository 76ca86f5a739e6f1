import { Functions } from '../../config/functions';
import { HallKinds, Halls } from '../../config/halls';
import { UI_ID_ACTIVITY, UI_ID_HUODONG, UI_ID_SUMMERHDONG, UI_ID_TIMEHUODONG } from '../../core/constants';
import { isOpen } from '../../core/feature';
import { Main } from '../../core/startup/Main';
import { countDays, timeLeft } from '../../core/time/countdown';
import { markToday, wasToday } from '../../core/time/TimeInfoCommand';
import { Dialog } from '../../core/ui/Dialog';
import { cover } from '../../core/ui/popup';
import { lacquer, SCREEN } from '../../core/ui/style';
import { assign } from '../../engine/assign';
import { TAP } from '../../engine/component';
import { button, group, image } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { skin, skinned } from '../../engine/skin';
import { GuideData } from '../../mainscene/tutorial/GuideData';
import { RoleData } from '../../player/RoleData';
import { ShopHallDefinition } from '../../shop/tables';
import { bannerOf, eventClock } from '../../widgets/events/EventPanel';
import { visit } from '../../widgets/visit';
import { HuoDongData } from '../chance/HuoDongData';
import { ActivityData } from '../hub/ActivityData';
import { type Offered, offered } from '../hub/OfferedData';
import { TimeHdData } from './TimeHdData';

// Adverts for events. One opens by itself after each login, and each event has one a day.

/**
 * The tab to which an advert leads. The keys are those under which the device remembers the day of each advert. When the
 * player closes an advert, the one below it comes next.
 */
const places: Record<string, [window: string, tab: number]> = {
  HuoDong6Time: [UI_ID_TIMEHUODONG, 4],
  TimeHd3Time: [UI_ID_TIMEHUODONG, 3],
  TimeHd5Time: [UI_ID_TIMEHUODONG, 5],
  GoodLuckTime: [UI_ID_TIMEHUODONG, 7],
  SummerHdTime: [UI_ID_SUMMERHDONG, 0],
  HuoDong17Time: [UI_ID_ACTIVITY, 0],
  AnyzhchHdTime: [UI_ID_TIMEHUODONG, 11],
  AnyGoodLuckHdTime: [UI_ID_TIMEHUODONG, 12],
  HuoDong8Time: [UI_ID_HUODONG, 6],
};

/** Events whose tabs exist even if the channel sells nothing. In that case they have no advert. */
const onSale = ['AnyzhchHdTime', 'HuoDong17Time'];

/** Adverts that give their tab its red dot again when they come after another one. */
const marked = ['TimeHd3Time', 'TimeHd5Time', 'GoodLuckTime'];

/** Conditions besides that the tab is there. */
const conditions: Record<string, (() => boolean) | undefined> = {
  // Other packs can have the same tab.
  TimeHd3Time: () => TimeHdData.instance.getBol1(HallKinds.groupPacks) && isOpen(Functions.timedPacks),
  HuoDong17Time: () => isOpen(Functions.luckyBoxes),
  // The pack is for players who have joined not long before it is sold.
  HuoDong8Time: () => RoleData.instance.loginDay <= ShopHallDefinition.instance.getVo(Halls.weekGifts).open_day + 2,
};

function tabOf(key: string): Offered | undefined {
  if (conditions[key]?.() === false) return undefined;
  const [window, tab] = places[key];
  return offered(window).find(({ idx }) => idx === tab);
}
const endOf = (key: string): number | undefined => {
  const hall = tabOf(key)?.hall;
  return hall ? ActivityData.instance.actList[hall]?.endTime : undefined;
};

/** Pixels that the clock moves to the right, because the banner is smaller than in the event's window. */
const CLOCK_SHIFT = 6;

const HuodongTipSkin = skin(
  'HuodongTipSkin',
  SCREEN,
  cover(),
  group(
    'panel',
    { centerX: 0, centerY: 0, width: 616, height: 400 },
    lacquer({ x: 0, width: 616, height: 400 }),
    image('bg', { x: 8, y: 8, width: 600, height: 281 }),
    eventClock({ y: 168 }, 1004518 /* 剩余 */),
    button('closeBtn', { x: 60, y: 308, width: 220, height: 72, kind: 'second', textId: 1006930 /* 关闭 */ }),
    button('goBtn', { x: 336, y: 308, width: 220, height: 72, kind: 'main', textId: 1004848 /* 去看看 */ }),
  ),
);

export class HuodongTip extends skinned(Dialog, HuodongTipSkin) {
  static get instance(): HuodongTip {
    return single(HuodongTip);
  }

  /** Only its buttons close an advert. */
  protected override shade = '';
  private key = '';

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.closeBtn.on(TAP, () => this.dismiss());
    // A lesson has begun, and its light must not shine on the advert.
    this.watch(GuideData.instance, ['step'], () => GuideData.instance.step && this.hide());
    this.goBtn.on(TAP, () => {
      this.hide();
      visit(`1,${places[this.key].join(',')}`);
    });
  }

  override show(key: string): void {
    const tab = tabOf(key);
    if (!tab || Main.is_sh || (onSale.includes(key) && !Main.showGold)) return;
    HuoDongData.instance.huodongArr.push(1);
    const [source, x] = bannerOf(tab.hall, tab.entry.icon!.replace('medals_json.', ''));
    if (!resources.isLoaded(source)) {
      // An advert needs its picture, as nobody wants to see an empty frame.
      void resources.load(source, 'now', { once: true }).then((picture) => picture && this.show(key));
      return;
    }
    super.show();
    this.key = key;
    this.bg.source = source;
    this.timeGround.x = x + CLOCK_SHIFT;
    countDays(this.time, endOf(key));
  }

  protected override dismiss(): void {
    super.dismiss();
    const keys = Object.keys(places);
    const next = keys[keys.indexOf(this.key) + 1];
    if (!next || wasToday(next) || timeLeft(endOf(next)) <= 0) return;
    markToday(next);
    if (marked.includes(next)) assign(RoleData.instance, { [tabOf(next)!.entry.daily!]: true });
    this.show(next);
  }
}

/** Adverts in the order in which they open by themselves. */
const order = [
  'HuoDong6Time',
  'TimeHd3Time',
  'TimeHd5Time',
  'GoodLuckTime',
  'SummerHdTime',
  'HuoDong8Time',
  'AnyzhchHdTime',
  'AnyGoodLuckHdTime',
  'HuoDong17Time',
];

/** Shows the first advert that hasn't shown today, unless another one has since the login, or the tutorial isn't over. */
export function showAdvert(): void {
  for (const key of order) {
    const mustWait = HuoDongData.instance.huodongArr.length > 0 || !GuideData.instance.isEnd();
    // The end comes last, as it takes long to find out.
    if (wasToday(key) || mustWait || endOf(key) === undefined) continue;
    markToday(key);
    HuodongTip.instance.show(key);
  }
}
