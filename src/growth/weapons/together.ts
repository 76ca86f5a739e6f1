import { Functions } from '../../config/functions';
import { raiseEvenly, type Values } from '../../config/growth';
import { isOpen } from '../../core/feature';
import type { Purse } from '../../player/Purse';
import { total } from '../../player/strength';
import { ShenBingData } from './ShenBingData';
import { levelNames, type ShenBingVo } from './tables';

/** What a weapon gives all heroes together; nothing as long as it sleeps. */
export const gainsOf = (weapon: ShenBingVo): Values =>
  weapon.activeSet ? Object.fromEntries(weapon.getAttributes()) : {};

/** What all weapons give now, and once they have shared the stones that the purse holds. */
export function sharedStones(purse: Purse): [now: Values, then: Values] {
  const weapons = ShenBingData.instance.shenbingList.filter(({ activeSet }) => activeSet);
  const copies: ShenBingVo[] = weapons.map((weapon) => Object.create(weapon)).sort((a, b) => a.id - b.id);
  const ways = copies.flatMap((weapon) => (['enhance', 'refine'] as const).map((track) => ({ weapon, track })));
  if (isOpen(Functions.weapons))
    raiseEvenly(
      ways,
      ({ weapon, track }) => weapon[levelNames[track]] ?? 1,
      ({ weapon, track }) => {
        const name = levelNames[track];
        const isPaid = purse.take(weapon.costOf(track));
        if (isPaid) weapon[name] = (weapon[name] ?? 1) + 1;
        return isPaid;
      },
    );
  return [total(...weapons.map(gainsOf)), total(...copies.map(gainsOf))];
}
