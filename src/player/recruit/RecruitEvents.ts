import { event } from '../../core/mvc/events';

/** Asks how long it takes until draws are free again. */
export class RecruitInfoEvent extends event('war.RecruitInfoEvent') {}

/** Asks for the guests of the tavern. */
export class RecruitHeroInfoEvent extends event('war.RecruitHeroInfoEvent') {}

/** Makes one draw, or with `ten` ten draws. */
export class RecruitRecruitEvent extends event<{ typee: number; ten: boolean }>('war.RecruitRecruitEvent') {}

/** Gives bottles to a guest of the tavern. */
export class RecruitDrinkEvent extends event<{ heroId: number; itemCnt: number }>('war.RecruitDrinkEvent') {}

/** Asks a guest of the tavern to join. */
export class RecruitHeroEvent extends event<{ id: number }>('war.RecruitHeroEvent') {}

/** Pays for other guests. */
export class RecruitRefreshEvent extends event('war.RecruitRefreshEvent') {}
