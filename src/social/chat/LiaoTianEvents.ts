import { event, push } from '../../core/mvc/events';
import type { BaseChartInfo, BroadcastInfo, WorldChartInfo } from './LiaoTianData';

/** Says something to one player. */
export class LiaoTianEvent extends event<{
  kind: number;
  recvPid: string | number;
  message: string;
  name: string;
}>('LiaoTianEvent') {}

/** Says something to everybody. */
export class LiaoTianWordEvent extends event<{ kind: number; id: number; message: string }>('LiaoTianWordEvent') {}

/** Asks which friends are here. */
export class LiaoTianFriendEvent extends event('war.LiaoTianFriendEvent') {}
/** Asks which private conversations there are. */
export class LiaoTianEvent1 extends event('LiaoTianEvent1') {}
/** Asks for one of the conversations. */
export class LiaoTianEvent2 extends event<{ pid: string | number }>('LiaoTianEvent2') {}

/** A line for the player. Earlier lines come as a list. */
export class LiaoTianSingleEvent extends push<BaseChartInfo | BaseChartInfo[]>('core.LiaoTianSingleEvent') {}
/** A line for everybody. */
export class LiaoTianWordXXEvent extends push<WorldChartInfo | WorldChartInfo[]>('core.LiaoTianWordXXEvent') {}

/** News of a player. */
export class LiaoTianXTEvent extends push<BroadcastInfo | BroadcastInfo[]>('core.LiaoTianXTEvent') {}
/** The system says something. */
export class LiaoTianAnyEvent extends push<string | string[]>('core.LiaoTianAnyEvent') {}
