import { fromFeatures } from '../../core/feature';
import { getLanguage, getReplaceString } from '../../core/text/LanguageManager';
import { TimeUtil } from '../../core/time/TimeUtil';
import { escapeMarkup } from '../../engine/markup';
import { LogKinds } from '../logKinds';
import { FunDefinition } from '../tables/FunDefinition';
import { ItemDefinition } from '../tables/ItemDefinition';
import { getRewards } from './rewards';

/** Splits one number into two for the text: "3重2段". */
const levels = (id: number, steps: number) => (value: string) =>
  getLanguage(id, Math.floor(Number(value) / steps), Number(value) % steps);

/** Texts for the values of log lines, by kind. Features add those of their own kinds. */
const common: Record<string, (value: string) => string> = {
  [LogKinds.rewards]: (value) =>
    getRewards(value)
      .map(({ name, num }) => `${name}X${num}`)
      .join('、'),
  [LogKinds.awakening]: levels(1004903 /* {0}重{1}段 */, 5),
  [LogKinds.function]: (value) => FunDefinition.instance.getVo(value).name,
  [LogKinds.date]: (value) => TimeUtil.getTimeString1(Number(value)),
  [LogKinds.link]: (value) => `<a href="event:${escapeMarkup(value)}"><u>${getLanguage(1002427 /* 去看看 */)}</u></a>`,
  [LogKinds.item]: (value) => ItemDefinition.instance.getVo(value).name,
  [LogKinds.treasureSteps]: levels(1005101 /* {0}阶{1}级 */, 10),
  [LogKinds.season]: (value) => ItemDefinition.instance.getVo(400 + Number(value)).name?.slice(0, 4),
};

/**
 * The markup that a log line shows for a value, by the value's kind. Values of unknown kinds are shown as they came.
 */
export const logValue = (kind: string, value: string): string =>
  (common[kind] ?? fromFeatures('logValues', kind) ?? escapeMarkup)(value);

const MOST_VALUES = 11;

/** Puts an event's values, joined by "#", into a line's text; `show` gives the markup for each, by its kind. */
export function logLine(text: string, kinds: string, values: string, show: (kind: string, value: string) => string) {
  const kindOf = kinds.split(';');
  const shown = values.split('#').map((value, k) => show(kindOf[k], value));
  return getReplaceString(text, ...Array.from({ length: MOST_VALUES }, (_, k) => shown[k] ?? ''));
}

export const inColor = (color: string, markup: string): string => `<font color="${color}" >${markup}</font>`;
