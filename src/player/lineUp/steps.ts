import { UI_ID_FORMATION } from '../../core/constants';
import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Buttons } from '../../core/ui/places';
import { portraitOf } from '../../widgets/heroes/visitHero';
import { leadTo } from '../../widgets/pointOut';
import { levelInReach } from '../Purse';
import { RoleData } from '../RoleData';
import { fighters, formationsWith } from '../strength';
import { takeSeat, takeUsualSeats } from './choosePlace';
import { costOf, FormationData } from './FormationData';
import { Joiners } from './joiners';
import { answerSteps } from './riddles';

/** The sign of their button. */
const FORMATIONS = '2_json.btn8';

/** Steps of the line-up: a stronger hero who waits outside, and levels of formations, from which all fighters gain. */
export const lineUpSteps = (): GrowthStep[] => [...answerSteps(), ...usualSteps(), ...joining(), ...formationSteps()];

/** The way back to the usual line-up, where the present one was only made for a boss. */
export function usualSteps(): GrowthStep[] {
  const { missesUsual, power } = RoleData.instance;
  if (!missesUsual) return [];
  return [
    {
      says: getLanguage(1015101 /* 换回原来的阵容 */),
      pic: '2_json.btn5',
      gain: power * LIKELY,
      use: 1015102 /* 刚才那套只克一位 */,
      isFirst: true,
      way: takeUsualSeats,
    },
  ];
}
/** What part of the power the usual line-up is usually ahead, to be weighed against other steps. */
const LIKELY = 0.02;

function joining(): GrowthStep[] {
  const joiner = Joiners.instance.best;
  if (!joiner) return [];
  const { hero, before, gain } = joiner;
  return [
    {
      says: getLanguage(1009212 /* 让{0}上阵 */, hero.name),
      ...portraitOf(hero),
      at: Buttons.lineUp,
      gain,
      isFriend: true,
      ...(!before && { isFirst: true }),
      way: () => takeSeat(joiner),
    },
  ];
}

function formationSteps(): GrowthStep[] {
  const data = FormationData.instance;
  if (!data.setNote()) return [];
  const team = fighters();
  return data.list0
    .filter((formation) => data.canLevel(formation))
    .map((formation) => {
      const { id, name, level } = formation;
      const formations = formationsWith({ [id]: levelInReach(level, (from) => costOf(formation, from)) });
      return {
        says: getLanguage(1008707 /* 升级{0} */, name.replaceAll('[br]', '')),
        pic: FORMATIONS,
        at: Buttons.formations,
        gain: team.reduce((sum, fighter) => sum + fighter.gain({ formations }), 0),
        way() {
          data.soughtId = id;
          leadTo(`1,${UI_ID_FORMATION},1`, 'btn');
        },
      };
    });
}
