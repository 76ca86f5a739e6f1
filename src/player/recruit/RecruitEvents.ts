import { event } from '../../core/mvc/events';

/** Asks when draws are free again. */
export class RecruitInfoEvent extends event('war.RecruitInfoEvent') {}

/** Asks for the guests of the tavern. */
export class RecruitHeroInfoEvent extends event('war.RecruitHeroInfoEvent') {}

/** One draw, or ten. */
export class RecruitRecruitEvent extends event<{ typee: number; ten: boolean }>('war.RecruitRecruitEvent') {}

/** Gives a guest of the tavern some bottles. */
export class RecruitDrinkEvent extends event<{ heroId: number; itemCnt: number }>('war.RecruitDrinkEvent') {}

/** Asks a guest of the tavern to come along. */
export class RecruitHeroEvent extends event<{ id: number }>('war.RecruitHeroEvent') {}

/** Pays for other guests. */
export class RecruitRefreshEvent extends event('war.RecruitRefreshEvent') {}
