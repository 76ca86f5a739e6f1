import { event } from '../../core/mvc/events';

/** Asks for the letters. */
export class EmailInfoEvent extends event('core.EmailInfoEvent') {}
/** Reads letters and takes what is in them. */
export class EmailReadInfoEvent extends event<{ emailIdList: number[] }>('core.EmailReadInfoEvent') {}
/** Throws letters away. */
export class EmailDelInfoEvent extends event<{ emailIdList: number[] }>('core.EmailDelInfoEvent') {}
