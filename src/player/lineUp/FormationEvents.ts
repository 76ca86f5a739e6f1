import { event } from '../../core/mvc/events';

/**
 * Puts a hero from outside into a place of the line-up. With `succeeded`, the new hero inherits the growth of the old
 * one. `succeeded` and `joined` are called when the hero stands there.
 */
export class FormationOnEvent extends event<{
  heroPid: number;
  toId: number;
  succeeded?: () => void;
  joined?: () => void;
}>('war.FormationOnEvent') {}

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

/** Asks how the next fight would end. `asked` is the key of the present order. */
export class OutlookEvent extends event<{ asked: string }>('war.OutlookEvent') {}

/** Asks which calling helps most against the leader of that stage. */
export class LeaderEvent extends event<{ stage: number }>('war.LeaderEvent') {}

/** Brings the usual line-up back. `succeeded` is called when it stands there. */
export class UsualLineUpEvent extends event<{ succeeded: () => void }>('war.UsualLineUpEvent') {}
