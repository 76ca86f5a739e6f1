import { VIP_LEVELS } from '../tables/vip';
import { powers } from '../tables/vip_permission';

/** In the names, 多 says that a paid tier adds the attempts. */
const ownName = ({ name }: { name: string }) => name.replace('多', '');

/** A level's privileges in their order, separated by ";". A part is empty if the level doesn't have that privilege. */
const FIRST = 1007100;

export const texts = Object.fromEntries(
  VIP_LEVELS.map((level) => [
    FIRST + level,
    powers.map((power) => (power[`vip_${level}_num`] ? ownName(power) : '')).join(';'),
  ]),
);
