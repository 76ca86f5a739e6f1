import type { GrowthStep } from '../../core/hooks';
import { getLanguage } from '../../core/text/LanguageManager';
import { Buttons } from '../../core/ui/places';
import { portraitOf } from '../../widgets/heroes/visitHero';
import { RoleData } from '../RoleData';
import { takeSeat, takeUsualSeats } from './choosePlace';
import { Joiners } from './joiners';
import { answerSteps, helperSteps } from './riddles';

/** Advises changes of the line-up: other heroes, or other places. */
export const lineUpSteps = (): GrowthStep[] => [...answerSteps(), ...helperSteps(), ...usualSteps(), ...joining()];

/** Advises the usual line-up, if the present one was made for a boss who is beaten. */
export const usualSteps = (): GrowthStep[] =>
  RoleData.instance.missesUsual ? [usualStep(() => takeUsualSeats())] : [];

/**
 * Advises the usual line-up after a defeat outside of the campaign, if the present one was made for a boss. `goBack`
 * leads to where the fight began.
 */
export const usualStepElsewhere = (goBack: () => void): GrowthStep | undefined =>
  RoleData.instance.isForBoss
    ? usualStep(() => {
        goBack();
        takeUsualSeats(false);
      })
    : undefined;

const usualStep = (way: () => void): GrowthStep => ({
  says: getLanguage(1015101 /* 换回原来的阵容 */),
  pic: '2_json.btn5',
  gain: RoleData.instance.power * LIKELY_GAIN,
  use: 1015102 /* 刚才那套只克一位 */,
  isFirst: true,
  does: 1018381 /* 换回 */,
  way,
});
/** The likely gain of the usual line-up, as a share of the power. Steps are sorted by their gains. */
const LIKELY_GAIN = 0.02;

function joining(): GrowthStep[] {
  const joiner = Joiners.instance.best;
  if (!joiner) return [];
  const { hero, before, gain } = joiner;
  return [
    {
      // The text names the hero who is replaced, as the player may have raised that hero a minute ago.
      says: before
        ? getLanguage(1016201 /* {0}接任{1} */, hero.name, before.name)
        : getLanguage(1009212 /* 让{0}上阵 */, hero.name),
      ...portraitOf(hero),
      at: Buttons.lineUp,
      gain,
      addsHero: true,
      ...(!before && { isFirst: true }),
      does: 1018383 /* 上阵 */,
      way: () => takeSeat(joiner),
    },
  ];
}
