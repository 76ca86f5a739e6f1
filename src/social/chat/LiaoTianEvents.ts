import { event, push } from '../../core/mvc/events';
import type { BaseChartInfo, BroadcastInfo, WorldChartInfo } from './LiaoTianData';

/** Sends a message to one player. */
export class LiaoTianEvent extends event<{
  kind: number;
  recvPid: string | number;
  message: string;
  name: string;
}>('LiaoTianEvent') {}

/** Sends a message to everybody. */
export class LiaoTianWordEvent extends event<{ kind: number; id: number; message: string }>('LiaoTianWordEvent') {}

/** Asks which friends are online. */
export class LiaoTianFriendEvent extends event('war.LiaoTianFriendEvent') {}
/** Asks for the list of private conversations. */
export class LiaoTianEvent1 extends event('LiaoTianEvent1') {}
/** Asks for the messages of one conversation. */
export class LiaoTianEvent2 extends event<{ pid: string | number }>('LiaoTianEvent2') {}

/** A private message for the player. Earlier messages come as a list. */
export class LiaoTianSingleEvent extends push<BaseChartInfo | BaseChartInfo[]>('core.LiaoTianSingleEvent') {}
/** A message to everybody. */
export class LiaoTianWordXXEvent extends push<WorldChartInfo | WorldChartInfo[]>('core.LiaoTianWordXXEvent') {}

/** News about a player. */
export class LiaoTianXTEvent extends push<BroadcastInfo | BroadcastInfo[]>('core.LiaoTianXTEvent') {}
/** A text of the system. */
export class LiaoTianAnyEvent extends push<string | string[]>('core.LiaoTianAnyEvent') {}
