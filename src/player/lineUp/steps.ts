import { UI_ID_FORMATION } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { RoleData } from '../RoleData';
import { FormationData } from './FormationData';

/** The sign of their button. */
const ARRAYS = '2_json.btn8';

/** Levels of arrays, which everybody who fights gains by. */
export function arraySteps(): GrowthStep[] {
  const data = FormationData.instance;
  if (!data.setNote()) return [];
  const rate = RoleData.instance.onRearHeroList.reduce((sum, { nextSteps }) => sum + (nextSteps?.rate ?? 0), 0);
  return data.list0
    .filter((array) => data.canLevel(array))
    .map((array) => ({
      says: getLanguage(1008707 /* 升级{0} */, array.name),
      pic: ARRAYS,
      gain: (array.getZdl() / array.level) * rate,
      way: `1,${UI_ID_FORMATION},1`,
    }));
}
