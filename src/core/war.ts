import type { Component } from '../engine/component';
import type { GrowthStep } from './hooks';
import type { RequestModel } from './net/RmList';
import type { Way } from './ui/places';

/** The end of a fight. */
export interface WarEnd {
  /** The reward string, if any. */
  rewards?: string;
  /** After a lost fight: how many percent of the foes' health were left. */
  left?: number;
  /** After a lost fight: the damage that the player's heroes did. */
  dealt?: number;
  /** After a lost stage of the campaign: the power that beats these foes, and the calling that did too little. */
  enough?: number;
  lacking?: number;
  foesLeft?: number;
  /** How often the boss has beaten line-ups in the wrong order, this time included. */
  fooled?: number;
  /** After a stage of the campaign: the line-up was made for a boss who is beaten, and another one is usual. */
  missesUsual?: boolean;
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
  /** Whether the fight is between players. */
  isPvp?: boolean;
  /** Whether an attempt has gone into the fight: players who leave early are asked. */
  costs?: true;
  /** Whether the fight is only watched. */
  isView?: boolean;
  /** Whether the next fight begins by itself. */
  isHangup?: boolean;
  /** Its battlefield; 1 if left out. */
  map?: number | (() => number);
  /** A view that lies above the fight. */
  overlay?: () => Component;
  /** Name of the defender, where the server gives none. */
  foe?: () => string | undefined;
  /** What the result says of the opponent and the rank, with the tags of texts. */
  note?: (won: boolean, end: WarEnd) => string;
  /** Called once for each fight: when its end was seen or, if it was skipped, when its result is closed. */
  ended?: (won: boolean, end: WarEnd) => void;
  /** Shows the end in place of the result popup. */
  showEnd?: () => void;
  /** Called to end a chain of skipped fights. */
  stop?: () => void;
  /** The next fight of the same kind, where there is one: a victory leads on to it. */
  goesOn?: () => Way | undefined;
  /** The window, and its tab, that opens afterwards. */
  wayBack?: [window: string, tab?: number] | ((skipped: boolean) => void);
  /** A loss that brings nothing shows where to grow stronger. */
  advises?: boolean;
  /** What helps against these foes before all growth. */
  step?: () => GrowthStep | undefined;
}
