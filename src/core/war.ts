import type { Component } from '../engine/component';
import type { GrowthStep } from './hooks';
import type { RequestModel } from './net/RmList';
import type { Way } from './ui/places';

export interface WarEnd {
  /** The rewards as a text, if there are any. */
  rewards?: string;
  /** After a defeat: the enemies' remaining health in percent. */
  left?: number;
  /** After a defeat: the damage that the player's heroes have done. */
  dealt?: number;
  /** After a defeat in the campaign: the power that would win. */
  enough?: number;
  /** After a defeat in the campaign: the calling whose heroes would have helped most, if they had been stronger. */
  lacking?: number;
  foesLeft?: number;
  /** How often a boss has beaten the player because the heroes stood in the wrong order, including this time. */
  fooled?: number;
  /**
   * After a stage of the campaign: whether the line-up was arranged for a boss that is beaten now, so that the usual
   * one would be better.
   */
  missesUsual?: boolean;
  /** After a fight of the campaign: whether the line-up was arranged for a boss, beaten or not. */
  isForBoss?: boolean;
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
  /** Whether the fight has used up an attempt. Players who leave early are then asked first. */
  costs?: true;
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
  /** The way to the next fight of this kind, if there is one. The result of a victory leads there. */
  goesOn?: () => Way | undefined;
  /** The window and tab that open after the fight. */
  wayBack?: [window: string, tab?: number] | ((skipped: boolean) => void);
  /** Whether the result of a defeat without rewards shows how to get stronger. */
  advises?: boolean;
  /** Whether the player has chosen heroes for this fight alone, so that the line-up doesn't matter. */
  hasSquad?: true;
  /** A step that would help against these enemies more than growth. */
  step?: () => GrowthStep | undefined;
}
