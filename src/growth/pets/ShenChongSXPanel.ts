/*
 * Adds up the gains of all pets that the player has, and passes them to the shared `TotalsPop`
 * with two sections: the values, and how far the collection has come. Without pets, a message
 * appears instead of the window.
 */
import { type Attribute, addAtt } from '../../config/formats/attributes';
import { powerOf } from '../../config/tables/AttributeDefinition';
import { ErrorCode } from '../../core/text/ErrorCode';
import { getLanguage } from '../../core/text/LanguageManager';
import { TotalsPop } from '../../widgets/bags/TotalsPop';
import { ShenChongData } from './ShenChongData';
import { ShenChongDefinition } from './tables';

const [TITLE, COLLECTION, VALUES] = [1005718 /* 灵宠属性 */, 1005719 /* 收集 */, 1005720 /* 总属性 */];
const NO_PETS = 100172 /* 还没有灵宠加入 */;

/** Shows what all pets give together, and the number of pets. */
export class ShenChongSXPanel {
  static show(): void {
    const pets = ShenChongData.instance;
    if (!pets.shenChList.length) {
      ErrorCode.addCode(NO_PETS);
      return;
    }
    const all = pets.shenChList.map((pet) => pets.getZdl(pet));
    // `getZdl` gives two lists for each pet. Place 0 of every pair is folded into `flat` and place
    // 1 into `other`, each starting from its own empty array, so the two sorts of values stay
    // apart.
    const [flat, other] = [0, 1].map((k) => all.flatMap((gains) => gains[k]).reduce<Attribute[]>(addAtt, []));
    const table = ShenChongDefinition.instance;
    TotalsPop.instance.show(TITLE, powerOf([...flat, ...other]), [
      { title: VALUES, lines: [...flat, ...other] },
      {
        title: COLLECTION,
        lines: [
          getLanguage(1005716 /* 已集齐{0}/{… */, pets.getNum(), table.getGroup().length),
          getLanguage(1005717 /* 已拥有{0}/{… */, pets.shenChList.length, table.rows.length),
        ],
      },
    ]);
  }
}
