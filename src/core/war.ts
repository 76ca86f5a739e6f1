import type { Component } from '../engine/component';
import type { RequestModel } from './net/RmList';

export interface WarEnd {
  /** The rewards as a text, if there are any. */
  rewards?: string;
  [field: string]: unknown;
}

/** Everything that is special about a kind of fight. Fields that are missing mean the usual behaviour. */
export interface War {
  /** Returns the request that begins the fight. Undefined if the fight's reports come in another way. */
  begin?: (skips: boolean) => { request: RequestModel; body?: object } | undefined;
  /** Called when the server has accepted the request. Some answers say more than that. */
  begun?: (reply: unknown) => void;
  /** All reports of a fight that the player only watches. */
  reports?: () => unknown[] | undefined;
  /** Whether the fight is between players. */
  isPvp?: boolean;
  /** Whether the player only watches the fight. */
  isView?: boolean;
  /** Whether the next fight begins by itself. */
  isHangup?: boolean;
  /** Number of the battlefield. 1 if missing. */
  map?: number | (() => number);
  /** Makes a view that lies above the fight. */
  overlay?: () => Component;
  /** Name of the defender, if the server doesn't send one. */
  foe?: () => string | undefined;
  /** Text of the result about the opponent and the player's rank, as markup. */
  note?: (won: boolean, end: WarEnd) => string;
  /**
   * Called once for each fight, when the player has seen its end. If the fight was skipped, this is when its result
   * closes.
   */
  ended?: (won: boolean, end: WarEnd) => void;
  /** Shows the end of the fight in place of the usual result. */
  showEnd?: () => void;
  /** Called to end a series of skipped fights. */
  stop?: () => void;
  /** The window and tab that open after the fight. */
  wayBack?: [window: string, tab?: number] | ((skipped: boolean) => void);
  /** Whether the result of a defeat without rewards shows how to get stronger. */
  advises?: boolean;
}
