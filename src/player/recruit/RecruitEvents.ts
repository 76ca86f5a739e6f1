import { MvcEvent } from '../../core/mvc/events';

/** Asks when draws are free again. */
export class RecruitInfoEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.RecruitInfoEvent';
}

/** Asks for the guests of the tavern. */
export class RecruitHeroInfoEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.RecruitHeroInfoEvent';
}

/** One draw, or ten. */
export class RecruitRecruitEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.RecruitRecruitEvent';
  constructor(
    readonly typee: number,
    readonly ten: boolean,
  ) {
    super();
  }
}

/** Gives a guest of the tavern so many bottles. */
export class RecruitDrinkEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.RecruitDrinkEvent';
  constructor(
    readonly heroId: number,
    readonly itemCnt: number,
  ) {
    super();
  }
}

/** Asks a guest of the tavern to come along. */
export class RecruitHeroEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.RecruitHeroEvent';
  constructor(readonly id: number) {
    super();
  }
}

/** Pays for other guests. */
export class RecruitRefreshEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.RecruitRefreshEvent';
}
