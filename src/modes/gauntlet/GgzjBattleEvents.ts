import { event } from '../../core/mvc/events';

/** Asks how a chapter stands: 0 for the player's own. With `bol` also how many sweeps are left today. */
export class GgzjBattleEvent extends event<{ num: number; bol: boolean }>('GgzjBattleEvent') {}

/** Opens the box of a fight. */
export class GgzjBattleRewardEvent extends event<{ num: number }>('GgzjBattleRewardEvent') {}

/** Opens the chest of a chapter, named by its last fight. */
export class GgzjBattleLingQuEvent extends event<{ num: number }>('GgzjBattleLingQuEvent') {}

/** Sweeps a fight a number of times. */
export class GgzjBattleSaoDangEvent extends event<{ lv: number; num: number }>('GgzjBattleSaoDangEvent') {}
