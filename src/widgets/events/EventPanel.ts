import { ActivityData } from '../../activity/hub/ActivityData';
import { getLanguage } from '../../core/text/LanguageManager';
import { countDays, stopCountdown, type TimeWords } from '../../core/time/countdown';
import { TimeUtil } from '../../core/time/TimeUtil';
import {
  amount,
  downTo,
  fading,
  filledBy,
  GAP,
  HEADER,
  moreBelow,
  PADDING,
  paper,
  prints,
  SCREEN,
  scrollList,
  TABS,
  vista,
  well,
} from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import type { Image } from '../../engine/image';
import { image, label, richLabel } from '../../engine/kit';
import type { Label } from '../../engine/label';
import { column, type Layout, tile } from '../../engine/layouts';
import { type ItemRenderer, idOf } from '../../engine/list';
import { resources } from '../../engine/resources';
import { bundle, type PartProps, skin, skinned } from '../../engine/skin';
import { DAY } from '../../engine/units';
import { ALWAYS } from '../../shop/rules';
import { ShopHallDefinition } from '../../shop/tables';
import type { ClaimRow } from '../goods/ClaimRow';
import { type TabRecord, tabStrip } from '../TabRender';

/** Top of the paper below the banner, and its distance from the screen's lower edge. */
export const BELOW_BANNER = 296;
export const ABOVE_TABS = TABS + 66;

/** The banner of an event, with what it promises and how long it lasts. The pictures are in `content/art/banners`. */
const BANNER = { width: 640, height: 300, touchEnabled: false };
const BANNER_TOP = HEADER - 56;
export const eventBanner = image('banner', { ...BANNER, y: BANNER_TOP });
/** The banner above a paper. Some papers begin higher than usual. */
export const bannerAbove = (top = BELOW_BANNER, source?: string) =>
  vista(downTo(top, BANNER_TOP), image('banner', { ...BANNER, source }));
/** The words before the time that is left of an event. */
const TIME_LEFT = 1004808 /* 剩余 */;
const inClock = { size: 20, top: 0, bottom: 0, verticalAlign: 'middle', fit: true } as const;
/** How long an event still lasts: `countDays(this.time, end)` starts the clock. */
export const eventClock = (place: PartProps = {}, textId = TIME_LEFT) =>
  well(
    'timeGround',
    { width: 190, height: 34, touchEnabled: false, ...place },
    label('time0', { look: 'body', left: 12, width: 46, textId, ...inClock }),
    label('time', { look: 'gain', left: 64, right: 8, ...inClock }),
  );
export const eventWords = bundle(
  richLabel('say', { look: 'body', x: 34, y: HEADER + 104, width: 300, fit: true }),
  eventClock({ x: 30, y: HEADER + 140 }),
);
export const eventHead = bundle(bannerAbove(), eventWords);

/** Events that last at least this long show no end. */
const FOR_EVER = 3_000 * DAY;

/** The x of the texts on banners whose figures stand on the left. */
const FARTHER: Record<string, number> = {
  lanterns: 330,
  openingSale: 320,
  summer: 336,
  timedTasks: 330,
  wishTree: 336,
};
/** The banner of an event, or else that of its kind, and the x of the texts on it. */
export function bannerOf(hall: number, picture: string): [source: string, x: number] {
  const ownBanner = `banner_hall${hall}_png`;
  return resources.knows(ownBanner) ? [ownBanner, 30] : [`banner_${picture}_png`, FARTHER[picture] ?? 30];
}

/** One line that tells what to do in an event. */
const deedOf = (hall: number): string => ShopHallDefinition.instance.getVo(hall).intro;

/** Ids of the words before the time that is left, before the text on the banner, and beside the time. */
export type Captions = readonly [time: number, text?: number, more?: number];

/** Shows the texts on an event's banner. */
export function showHead(
  head: Record<'say' | 'time0' | 'time', Label> & Record<'banner' | 'timeGround', Image>,
  hall: number,
  picture: string,
  [timeId, textId]: Captions = [TIME_LEFT],
  words?: TimeWords,
): void {
  const { banner, say, time0, time, timeGround } = head;
  const [source, x] = bannerOf(hall, picture);
  banner.source = source;
  say.text = (textId ? getLanguage(textId) : '') + deedOf(hall);
  time0.text = getLanguage(timeId);
  say.x = x + 4;
  timeGround.x = x;
  const { endTime = 0 } = ActivityData.instance.actList[hall] ?? {};
  const lasts = ActivityData.instance.getLastTime(hall);
  const hasEnd = !!words || ShopHallDefinition.instance.getVo(hall).type !== ALWAYS;
  timeGround.visible = (lasts > 0 || hasEnd) && lasts < FOR_EVER;
  if (timeGround.visible) countDays(time, endTime, words);
  else stopCountdown(time);
}

/** Shows the days and hours that an event still lasts. They change only when the page is shown again. */
export function showDaysLeft(time: Label, hall: number): void {
  stopCountdown(time);
  time.text = TimeUtil.getLastDayHour(Math.max(0, ActivityData.instance.getLastTime(hall)));
}

/** The tab for one day of an event. Future days can't be chosen yet. */
export const dayTab = (day: number, today: number): TabRecord => ({
  idx: day,
  txt: getLanguage(1004622 /* 第{0}天 */, day),
  early: day > today ? 100209 /* 还没到这一天，到… */ : undefined,
});

/** Pictures for the foot of the list. Neighbouring events have different ones. */
const landscapes = Object.values(prints);
/** The least height of a pack. In a lower one, its picture would be too small. */
const LEAST_PACK = 300;
/**
 * The height of a pack. Four packs fill the paper on every screen. If there are more, the next ones show at its lower
 * edge.
 */
const packHeight = (packs: number) => {
  const around = BELOW_BANNER + ABOVE_TABS + 2 * PADDING;
  return packs > 4 ? Math.max(LEAST_PACK, filledBy(2, around + 64)) : filledBy(2, around);
};
/** On the lowest screens, four rows just fill the paper. */
const vgap = 6;
const rowByRow = column({ vgap });
export const inPairs = tile({ cnum: 2, hgap: GAP, vgap });
const ROW = { x: 28, width: 584 };

const EventPanelSkin = skin(
  'EventPanelSkin',
  { ...SCREEN, touchThrough: true },
  eventHead,
  label('note1', { look: 'body', size: 20, x: 228, y: HEADER + 145, width: 100, fit: true }),
  amount('held', { ground: 'heldGround', x: 230, y: HEADER + 141, width: 106, visible: false, iconName: 'heldPic' }),
  paper({ top: BELOW_BANNER, bottom: ABOVE_TABS }),
  scrollList('bar', 'list', {
    ...ROW,
    ...fading,
    top: BELOW_BANNER + PADDING,
    bottom: ABOVE_TABS + PADDING,
    layout: rowByRow,
  }),
  moreBelow('more', { bottom: ABOVE_TABS - 4 }),
  tabStrip('strip', { x: 12, y: BELOW_BANNER, visible: false }),
);
const STRIP_HEIGHT = 56;

/**
 * Base of the panels that list what an event gives, below its banner. A subclass names the banner, the cells and the
 * rows:
 *
 *     export class Active4 extends EventPanel<ShopVo> {
 *       protected picture = 'recharge';
 *       protected row = () => Tier;
 *       protected rows = () => ShopDefinition.instance.getShopBuyType(this.hall);
 *     }
 */
export abstract class EventPanel<T = any> extends skinned(UIPanel, EventPanelSkin) {
  /** The id of the event. Several events of a kind can share a panel. */
  hall = 0;
  /** The rows, in the order in which they were first shown. */
  protected open: T[] = [];
  /** Name of the banner in `content/art/banners`. */
  protected abstract picture: string;
  protected abstract row: ItemRenderer;
  protected abstract rows: () => T[];
  protected layout: Layout = rowByRow;
  /** Whether the banner shows how long the event still lasts. */
  protected hasClock = true;
  protected captions?: Captions;
  /** The event's own words for that time. They also tell when it is over. */
  protected timeWords?: TimeWords;
  /** Whether that time is written in days and hours, and doesn't count down. */
  protected hasStillClock = false;
  /** Makes the text on the banner, if it isn't the one from the event's row. It may have tags. */
  protected says?: () => string;
  /** The cells of events with drawn packs, see `content/art/windows/wares.ts`. */
  protected exhibit?: () => ClaimRow;
  /** Whether a tap on the picture of a pack lists what is in it. */
  protected opens = false;
  private look = '';
  /** Tabs above the list, for events whose rows come in groups. `this.strip.curIdx` is the chosen one. */
  protected choices: () => TabRecord[] = () => [];

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.display(ActivityData.instance, ['update', 'claims'], this.update);
    this.strip.on('choose', (choice: number) => this.choose(choice));
  }

  protected choose(_choice: number): void {
    this.bar.scrollV = 0;
    this.open = [];
    this.update();
  }

  override show(hall = this.hall): void {
    this.hall = hall;
    this.furnish(`wares${hall}_json`, packHeight(this.rows().length));
    this.bar.foot = landscapes[hall % landscapes.length];
    this.bar.scrollV = 0;
    this.open = [];
    super.show();
  }

  /** Uses cells with a shop window if the packs of the event are drawn. Cells of the same look are kept. */
  private furnish(wares: string, height: number): void {
    const look = resources.knows(wares) ? `${wares} ${height}` : '';
    if (look === this.look) return;
    this.look = look;
    const Row = this.row as new () => ClaimRow;
    this.exhibit = look ? () => new Row().exhibit(wares, height, this.opens) : undefined;
  }

  /**
   * Keeps the order of the rows while the page is open. After a purchase, the player then finds the same row below the
   * finger.
   */
  private inPlace(rows: T[]): T[] {
    const known = this.open.flatMap((one) => rows.filter((row) => idOf(row) === idOf(one)));
    return known.length === rows.length ? known : rows;
  }

  /** Chooses the cells of the list, and how they lie. */
  protected arrange(): void {
    this.list.itemRenderer = this.exhibit ?? this.row;
    this.list.layout = this.exhibit ? inPairs : this.layout;
  }

  protected update(): void {
    this.arrange();
    showHead(this, this.hall, this.picture, this.captions, this.timeWords);
    this.timeGround.visible &&= this.hasClock;
    if (this.hasStillClock) showDaysLeft(this.time, this.hall);
    if (this.says) this.say.markup = this.says();
    const more = this.captions?.[2];
    this.note1.text = more ? getLanguage(more) : '';
    const choices = this.choices();
    this.strip.visible = choices.length > 0;
    if (this.strip.visible) this.strip.tabs = choices;
    this.bar.pin({ top: BELOW_BANNER + PADDING + (this.strip.visible ? STRIP_HEIGHT : 0) });
    this.open = this.inPlace(this.rows());
    this.list.dataProvider = this.open;
    this.more.visible = this.list.height > this.bar.height;
  }
}
