import { event } from '../../core/mvc/events';

export class TuJianRoleInfoEvent extends event('core.TuJianRoleInfoEvent') {}
export class TuJianEquipInfoEvent extends event('core.TuJianEquipInfoEvent') {}
