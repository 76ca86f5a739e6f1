import { feature, type ResourceChange } from '../../core/feature';
import { SummerHdData } from './SummerHdData';

const tokens = ['hd_item1', 'hd_item2', 'hd_item3', 'hd_item4', 'hd_item5', 'hd_zhuanpan'] as const;

export const festival = feature({
  resources: Object.fromEntries(
    tokens.map((code) => [
      code,
      ({ number }: ResourceChange) => {
        const before = SummerHdData.instance[code];
        SummerHdData.instance[code] = number;
        return before;
      },
    ]),
  ),
});
