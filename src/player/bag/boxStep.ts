import { UI_ID_BACKPACK } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { iconOf } from '../../widgets/goods/itemCells';
import { BagData, isBox } from './BagData';

/** Advice to open what lies in the bag: newcomers overlook that there is equipment in it. */
export function boxStep(): GrowthStep | undefined {
  const box = BagData.instance.getitem(0).find(isBox);
  return (
    box && {
      says: getLanguage(1012850 /* 打开{0} */, box.name),
      pic: iconOf(box),
      quality: box.quality,
      way: `1,${UI_ID_BACKPACK},0`,
    }
  );
}
