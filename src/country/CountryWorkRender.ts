/*
 * Draws the card of one trade on the country's map: its picture, its workers, a red dot and, while
 * a job runs, a clock. The job comes in as the cell's data, and the worker count and the dot come
 * from CountryData. refresh() draws everything and ends with showTime().
 */
import { getLanguage } from '../core/text/LanguageManager';
import { TimeUtil } from '../core/time/TimeUtil';
import { ListRenderer } from '../core/ui/ListRenderer';
import { filling, redDot, well } from '../core/ui/style';
import { image, label } from '../engine/kit';
import { part, skin, skinned } from '../engine/skin';
import { SECOND } from '../engine/units';
import { CountryData, type Job, type Trade } from './CountryData';
import { JobState } from './rules';

const CountryWorkRenderSkin = skin(
  'CountryWorkRenderSkin',
  { width: 202, height: 124, touchChildren: false },
  image('picture', { width: 202, height: 124 }),
  label('nameLb', { look: 'onPaper', x: 82, y: 30, width: 104, align: 'right', fit: true }),
  well('clock', { x: 8, y: 80, width: 186, height: 32 }, label('timeLb', { look: 'gain', size: 20, ...filling(6) })),
  redDot(),
);

/**
 * Both numbers are bases to which the trade is added. Trade 1 uses texts 1006413 and 1006416.
 */
const TRADE = 1006412 /* 贡献 */;
const WORKERS = 1006415 /* 伐木 */;

/** The player's place at a trade: free, at work, or with a pay that waits. */
export class CountryWorkRender extends skinned(ListRenderer<Job>, CountryWorkRenderSkin) {
  protected refresh(): void {
    const country = CountryData.instance;
    const trade = this.data.type as Trade;
    this.picture.source = `6_json.job${trade}`;
    this.nameLb.text = getLanguage(WORKERS + trade, country.workers(trade));
    this.note.visible = country.isJobDue(trade);
    this.showTime();
  }

  /**
   * Public and apart from refresh(), so the clock can be redrawn without the rest of the card.
   */
  showTime(): void {
    const { type, state, usetime } = this.data;
    this.clock.visible = state === JobState.runs;
    // usetime counts seconds. With 7200 left at trade 1, the text is 采药：02:00:00. It is set even
    // while the clock is hidden.
    this.timeLb.text = `${getLanguage(TRADE + type)}：${TimeUtil.format(usetime * SECOND, true)}`;
  }
}
export const jobCard = part(CountryWorkRender);
