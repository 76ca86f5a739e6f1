import { UI_ID_FORMATION } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { portraitOf } from '../../widgets/heroes/visitHero';
import { leadTo } from '../../widgets/pointOut';
import { visit } from '../../widgets/visit';
import { levelInReach } from '../Purse';
import { arraysWith, fighters } from '../strength';
import { choosePlace } from './choosePlace';
import { costOf, FormationData } from './FormationData';
import { Joiners } from './joiners';

/** The sign of their button. */
const ARRAYS = '2_json.btn8';

/** Somebody stronger who waits outside, and levels of arrays, which everybody who fights gains by. */
export const lineUpSteps = (): GrowthStep[] => [...joining(), ...arraySteps()];

function joining(): GrowthStep[] {
  const joiner = Joiners.instance.best;
  if (!joiner) return [];
  const { hero, place, before, gain, isLater } = joiner;
  return [
    {
      says: getLanguage(1009212 /* 让{0}上阵 */, hero.name),
      ...portraitOf(hero),
      at: 'btn5',
      gain,
      isFirst: true,
      ...(isLater && { use: 1009214 /* 升级后战力+{0… */ }),
      way() {
        visit(`1,${UI_ID_FORMATION},0`);
        choosePlace(place, before?.heroId);
      },
    },
  ];
}

function arraySteps(): GrowthStep[] {
  const data = FormationData.instance;
  if (!data.setNote()) return [];
  const team = fighters();
  return data.list0
    .filter((array) => data.canLevel(array))
    .map((array) => {
      const { id, name, level } = array;
      const arrays = arraysWith({ [id]: levelInReach(level, (from) => costOf(array, from)) });
      return {
        says: getLanguage(1008707 /* 升级{0} */, name.replaceAll('[br]', '')),
        pic: ARRAYS,
        at: 'btn8',
        gain: team.reduce((sum, fighter) => sum + fighter.gain({ arrays }), 0),
        way() {
          data.soughtId = id;
          leadTo(`1,${UI_ID_FORMATION},1`, 'btn');
        },
      };
    });
}
