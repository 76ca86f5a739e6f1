import { event } from '../../core/mvc/events';

/** Asks which heroes the player has ever had. */
export class TuJianRoleInfoEvent extends event('core.TuJianRoleInfoEvent') {}
/** The same for equipment. */
export class TuJianEquipInfoEvent extends event('core.TuJianEquipInfoEvent') {}
