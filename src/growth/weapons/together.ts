import { Functions } from '../../config/functions';
import { raiseEvenly, type Values } from '../../config/growth';
import { isOpen } from '../../core/feature';
import type { Purse } from '../../player/Purse';
import { total } from '../../player/strength';
import type { Track } from './rules';
import { ShenBingData } from './ShenBingData';
import { levelNames, type ShenBingVo } from './tables';

/** What a weapon gives to the whole team. It gives nothing until it is awake. */
export const weaponGains = (weapon: ShenBingVo): Values =>
  weapon.activeSet ? Object.fromEntries(weapon.getAttributes()) : {};

/** The levels of a weapon that has just woken. */
export const woken = { activeSet: 1, enhanceInfo: 1, refiningInfo: 1, starLv: 1 };

/**
 * What all weapons give now, and what they would give if the button for the whole team was used: weapons whose seals
 * the purse holds wake, and all share the stones in it.
 */
export function sharedStones(purse: Purse): [now: Values, then: Values] {
  const { shenbingList, hasWoken } = ShenBingData.instance;
  const weapons = shenbingList.filter(({ activeSet }) => activeSet);
  const sleepers = hasWoken && isOpen(Functions.weapons) ? shenbingList.filter((one) => !weapons.includes(one)) : [];
  const copies: ShenBingVo[] = [
    ...weapons.map((weapon) => Object.create(weapon)),
    ...sleepers
      .filter(({ activation }) => purse.pay(activation))
      .map((weapon) => Object.assign(Object.create(weapon), woken)),
  ].sort((a, b) => a.id - b.id);
  const tracks: Track[] = ['enhance', 'refine', ...(isOpen(Functions.weaponStars) ? ['star' as const] : [])];
  const steps = copies.flatMap((weapon) => tracks.map((track) => ({ weapon, track })));
  if (isOpen(Functions.weapons))
    raiseEvenly(
      steps,
      ({ weapon, track }) => weapon[levelNames[track]] ?? 1,
      ({ weapon, track }) => {
        const name = levelNames[track];
        const isPaid = purse.take(weapon.costOf(track));
        if (isPaid) weapon[name] = (weapon[name] ?? 1) + 1;
        return isPaid;
      },
    );
  return [total(...weapons.map(weaponGains)), total(...copies.map(weaponGains))];
}
