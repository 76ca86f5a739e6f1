import { VIP_LEVELS } from '../tables/vip';
import { powers } from '../tables/vip_permission';

/** What a level allows: a line for each privilege in their order, empty where the level has none of it. */
const FIRST = 1007100;

export const texts = Object.fromEntries(
  VIP_LEVELS.map((level) => [
    FIRST + level,
    powers.map((power) => (power[`vip_${level}_num`] ? power.name : '')).join(';'),
  ]),
);
