import { event, push } from '../../core/mvc/events';
import type { BossRank } from './BossData';

/** Asks for the player's own bosses. */
export class BossInfoEvent extends event('core.BossInfoEvent') {}

/** Uses all tries at a beaten boss without a fight; `refresh` for one alone, off where several follow each other. */
export class BossMopInfoEvent extends event<{ id: number; refresh: boolean }>('core.BossMopInfoEvent') {}

/** Asks for the bosses in the open, anew or only for how they stand. */
export class BossPeopleInfoEvent extends event<{ refresh: boolean }>('core.BossPeopleInfoEvent') {}

/** Asks for the world's boss, and with `refresh` for the tries at it. */
export class BossWordInfoEvent extends event<{ refresh: boolean }>('core.BossWordInfoEvent') {}

/** Encourages the line-up against the world's boss. */
export class WordinspireCntInfoEvent extends event('core.WordinspireCntInfoEvent') {}

/** Tells who has done how much in the fight that goes on. */
export class BossPaiHInfoEvent extends push<BossRank[]>('BossPaiHInfoEvent') {}
