import { push } from '../../core/mvc/events';

/** The ends of the bonus periods that run, in seconds, by their kind. */
export class HdAddEvent extends push<Record<string, number>>('HdAddEvent') {}
