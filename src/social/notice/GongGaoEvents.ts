import { event, push } from '../../core/mvc/events';
import type { GongGaoInfo } from './GongGaoData';

/** Claims the notice's reward. */
export class GongGaoEvent extends event<{ id: number }>('GongGaoEvent') {}
/** Fetches the latest notice. This also works before the login. */
export class GongGaoReqEvent extends event('GongGaoReqEvent') {}
/** The server has sent a notice. */
export class GongGaoChangeEvent extends push<GongGaoInfo & { rewardedId: number }>('core.GongGaoChangeEvent') {}
