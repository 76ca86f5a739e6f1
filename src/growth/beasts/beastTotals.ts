import { type Attribute, addAtt1, getAttributesArray } from '../../config/formats/attributes';
import { AttributeDefinition } from '../../config/tables/AttributeDefinition';
import { isOpen } from '../../core/feature';
import { getLanguage } from '../../core/text/LanguageManager';
import { TotalsPop } from '../../widgets/bags/TotalsPop';
import { MainSkillData } from './MainSkillData';
import { BEASTS, beastGate } from './rules';

/** Books up to this type are for all beasts. Each of the others is for one beast. */
const LAST_COMMON_TYPE = 4;

const sum = (effects: (string | undefined)[]): Attribute[] =>
  effects.flatMap(getAttributesArray).reduce<Attribute[]>(addAtt1, []);

/** Shows what all beasts and their books give together. */
export function showBeastTotals(): void {
  const beasts = MainSkillData.instance;
  const open = BEASTS.filter((beast) => isOpen(beastGate(beast)));
  const power = open.reduce((total, beast) => total + beasts.getPower(beast), 0);
  const books = open.flatMap((beast) => beasts.getWorn(beast));
  const gains = (isCommon: boolean, source: number): string[] =>
    sum(books.filter(({ type }) => type <= LAST_COMMON_TYPE === isCommon).map(({ effect }) => effect))
      .filter(([, value]) => value > 0)
      .map((gain) => getLanguage(source) + AttributeDefinition.instance.getNameAtt1(...gain));
  TotalsPop.instance.show(1004038 /* 圣兽总览 */, power, [
    {
      title: 1004040 /* 圣兽之力 */,
      lines: [
        ...sum(open.map((beast) => beasts.getRow(beast)?.att)),
        ...gains(true, 1004014 /* 圣兽 */),
        ...gains(false, 1004051 /* 专属 */),
      ],
    },
  ]);
}
