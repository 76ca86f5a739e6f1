import { MvcEvent } from '../../core/mvc/events';

/** Puts a hero from outside into a place of the line-up. */
export class FormationOnEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.FormationOnEvent';
  constructor(
    readonly heroPid: number,
    readonly toId: number,
  ) {
    super();
  }
}

/** Exchanges two places. */
export class FormationChangePosEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.FormationChangePosEvent';
  constructor(
    readonly heroPid: number,
    readonly fromId: number,
    readonly toId: number,
  ) {
    super();
  }
}

/** Asks for the arrays. */
export class TacticalInfoEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.TacticalInfoEvent';
}

/** Raises an array a level. */
export class TacticalLevelInfoEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.TacticalLevelInfoEvent';
  constructor(readonly pid: number) {
    super();
  }
}

/** Puts an array in use. */
export class TacticalUSEInfoEvent extends MvcEvent {
  static override readonly EVENT_ID = 'war.TacticalUSEInfoEvent';
  constructor(readonly pid: number) {
    super();
  }
}
