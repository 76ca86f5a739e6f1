/*
 * Adds up what the awake weapons give and hands the result to the shared popup for totals. It
 * reads the list in `ShenBingData` at each call and keeps no state, so the server's levels must be
 * in the rows by then.
 */
import { type Attribute, addAtt } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { getLanguage } from '../../core/text/LanguageManager';
import { TotalsPop } from '../../widgets/bags/TotalsPop';
import { ShenBingData } from './ShenBingData';

const [TITLE, VALUES, COLLECTION] = [1003101 /* 神兵属性 */, 1003109 /* 总属性 */, 1003110 /* 已唤醒 */];
const grades: [quality: number, textId: number][] = [
  [4, 1003111 /* 精品： */],
  [5, 1003112 /* 绝品： */],
  [6, 1003113 /* 神品： */],
  [7, 1003129 /* 圣品： */],
];

const lineOf = ([key, value]: Attribute): string => AttributeDefinition.instance.getNameAtt2(key, Math.floor(value));

/** Shows what all weapons give together, and how many of each grade are awake. */
export class ShenBingSXPanel {
  static show(): void {
    const { shenbingList } = ShenBingData.instance;
    const awake = shenbingList.filter(({ activeSet }) => activeSet);
    const sums = awake.flatMap((weapon) => weapon.getAttributes()).reduce<Attribute[]>(addAtt, []);
    // `getZdl` rounds down for each weapon, before the sum. Powers of 10.6 and 10.6 therefore make
    // 20, not 21.
    const power = awake.reduce((sum, weapon) => sum + weapon.getZdl(), 0);
    // Two awake out of six give `2/6`. A grade without weapons returns an empty list, so `flatMap`
    // leaves out its line.
    const countOf = ([quality, textId]: [number, number]): string[] => {
      const of = (all: typeof awake) => all.filter((weapon) => weapon.quality === quality).length;
      return of(shenbingList) ? [`${getLanguage(textId)}${of(awake)}/${of(shenbingList)}`] : [];
    };
    TotalsPop.instance.show(TITLE, power, [
      { title: VALUES, lines: sums.map(lineOf) },
      { title: COLLECTION, lines: grades.flatMap(countOf) },
    ]);
  }
}
