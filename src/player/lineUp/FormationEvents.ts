import { event } from '../../core/mvc/events';

/** Puts a hero from outside into a place of the line-up. */
export class FormationOnEvent extends event<{ heroPid: number; toId: number }>('war.FormationOnEvent') {}

/** Exchanges the heroes of two places. */
export class FormationChangePosEvent extends event<{ heroPid: number; fromId: number; toId: number }>(
  'war.FormationChangePosEvent',
) {}

/** Asks for the formations. */
export class TacticalInfoEvent extends event('war.TacticalInfoEvent') {}

/** Raises a formation a level. */
export class TacticalLevelInfoEvent extends event<{ pid: number }>('war.TacticalLevelInfoEvent') {}

/** Puts a formation in use. */
export class TacticalUSEInfoEvent extends event<{ pid: number }>('war.TacticalUSEInfoEvent') {}
