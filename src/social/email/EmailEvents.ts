import { event } from '../../core/mvc/events';

/** Asks for the letters. */
export class EmailInfoEvent extends event('core.EmailInfoEvent') {}
/** Reads letters and claims their goods. */
export class EmailReadInfoEvent extends event<{ emailIdList: number[] }>('core.EmailReadInfoEvent') {}
/** Deletes letters. */
export class EmailDelInfoEvent extends event<{ emailIdList: number[] }>('core.EmailDelInfoEvent') {}
