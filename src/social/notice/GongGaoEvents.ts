import { event, push } from '../../core/mvc/events';
import type { GongGaoInfo } from './GongGaoData';

/** Claims the notice's reward. */
export class GongGaoEvent extends event<{ id: number }>('GongGaoEvent') {}
/** Fetches the latest notice, before there is a connection. */
export class GongGaoReqEvent extends event('GongGaoReqEvent') {}
/** The server has a notice. */
export class GongGaoChangeEvent extends push<GongGaoInfo & { rewardedId: number }>('core.GongGaoChangeEvent') {}
