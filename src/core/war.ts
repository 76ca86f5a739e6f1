import type { Component } from '../engine/component';
import type { GrowthStep } from './hooks';
import type { RequestModel } from './net/RmList';

/** How a fight ended. */
export interface WarEnd {
  /** The reward string, if any. */
  rewards?: string;
  /** Of a lost fight: percent of the foes' health that were left. */
  left?: number;
  /** And the damage that the player's heroes did. */
  dealt?: number;
  [field: string]: unknown;
}

/** What a kind of fight brings into the battle: all is left out that is as usual. */
export interface War {
  /** The request that begins it. Nothing, where its reports come by another way. */
  begin?: (skips: boolean) => { request: RequestModel; body?: object } | undefined;
  /** The server has accepted, with an answer where there is more to tell than that. */
  begun?: (reply: unknown) => void;
  /** The whole list of a fight that is only watched. */
  reports?: () => unknown[] | undefined;
  /** Between players. */
  isPvp?: boolean;
  /** An attempt has gone into it: who leaves early is asked. */
  costs?: true;
  /** Only watched. */
  isView?: boolean;
  /** Goes on by itself. */
  isHangup?: boolean;
  /** Its battlefield; 1 if left out. */
  map?: number | (() => number);
  /** Lies above the fight. */
  overlay?: () => Component;
  /** Who defends, where the server names nobody. */
  foe?: () => string | undefined;
  /** What the result says of the opponent and the rank, with the tags of texts. */
  note?: (won: boolean, end: WarEnd) => string;
  /** Once for each fight: when its end was seen or, if it was skipped, when its result is closed. */
  ended?: (won: boolean, end: WarEnd) => void;
  /** Shows the end in place of the result popup. */
  showEnd?: () => void;
  /** Ends a chain of skipped fights. */
  stop?: () => void;
  /** The window, and its tab, that opens afterwards. */
  wayBack?: [window: string, tab?: number] | ((skipped: boolean) => void);
  /** A loss that brings nothing shows where to grow stronger. */
  advises?: boolean;
  /** What helps against these foes before all growth. */
  step?: () => GrowthStep | undefined;
}
