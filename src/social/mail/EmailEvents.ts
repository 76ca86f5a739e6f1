import { event } from '../../core/mvc/events';

/** Asks for the letters; reads some and takes what is in them; throws some away. */
export class EmailInfoEvent extends event('core.EmailInfoEvent') {}
export class EmailReadInfoEvent extends event<{ emailIdList: number[] }>('core.EmailReadInfoEvent') {}
export class EmailDelInfoEvent extends event<{ emailIdList: number[] }>('core.EmailDelInfoEvent') {}
