import { event } from '../../core/mvc/events';

/** Asks which heroes the player has ever had. */
export class TuJianRoleInfoEvent extends event('core.TuJianRoleInfoEvent') {}
/** Asks which equipment the player has ever had. */
export class TuJianEquipInfoEvent extends event('core.TuJianEquipInfoEvent') {}
