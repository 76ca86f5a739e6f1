import { event } from '../../core/mvc/events';

/**
 * Asks for the state of a chapter. `num` 0 is the player's own. With `bol`, it also asks for the sweeps that are left.
 */
export class GgzjBattleEvent extends event<{ num: number; bol: boolean }>('GgzjBattleEvent') {}

/** Opens the box of a fight. */
export class GgzjBattleRewardEvent extends event<{ num: number }>('GgzjBattleRewardEvent') {}

/** Opens the chest of a chapter. `num` is the chapter's last fight. */
export class GgzjBattleLingQuEvent extends event<{ num: number }>('GgzjBattleLingQuEvent') {}

/** Sweeps a fight several times. */
export class GgzjBattleSaoDangEvent extends event<{ lv: number; num: number }>('GgzjBattleSaoDangEvent') {}
