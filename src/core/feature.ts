import type { Component } from '../engine/component';
import { single } from '../engine/single';
import type { CommandPair, EventClass } from './mvc/events';
import type { Scene } from './ui/Scene';
import type { UIComponent } from './ui/UIComponent';

/** One change of what the player holds, as the server pushes it. */
export interface ResourceChange {
  pid: string | number;
  /** Resource code: a coding of the goods table such as "item", "gold", "lord_exp". */
  type: string;
  itemId: number;
  /** The new total, not the difference. */
  number: number;
  show?: number;
}

export interface WindowEntry {
  view: () => UIComponent;
  /** Function that has to be open; a refusal says why. */
  gate?: number;
  /** Asking for it empties the cache of other players' names and pictures. */
  forgetsPlayers?: boolean;
  /** False where the bottom bar stays below the window. */
  bottomBar?: boolean;
}

export interface SceneEntry {
  view: () => Scene;
  /** Built anew at every visit. */
  fresh?: boolean;
  topBar: boolean | (() => boolean);
  bottomBar: boolean;
}

/**
 * What a feature hooks into. Each feature folder exports one in its `feature.ts`, and `src/features.ts` lists them:
 * the floors below ask the list and know no feature by name.
 */
export interface Feature {
  windows?: Record<string, WindowEntry>;
  /** Ids that show a single panel on the stage; the window manager keeps nothing of them. */
  actions?: Record<string, () => void>;
  scenes?: Record<string, SceneEntry>;
  popups?: Record<string, () => UIComponent>;
  /** Commands on the channel "core". */
  core?: readonly CommandPair[];
  /** Pushes by id: the channel and the event that carries them there. */
  pushes?: Record<number, readonly [channel: string, event: EventClass]>;
  /** Single panels that the back key closes, by class name; the window manager knows the order. */
  backPanels?: Record<string, () => Component>;
  /** Takes silent changes of resource codes that are not fields of the player record. */
  resources?: Record<string, (change: ResourceChange) => void>;
  /** Empties what a new login fills again. */
  signOut?: () => void;
  /** The server's day changed while the client runs. */
  newDay?: () => void;
  /** After every answer of the server clock. */
  clockSet?: (now: number) => void;
}

/** Only checks the record; a feature is data. */
export const feature = (its: Feature): Feature => its;

class FeatureList {
  all: readonly Feature[] = [];
}

export const features = (): readonly Feature[] => single(FeatureList).all;
export function setFeatures(all: readonly Feature[]): void {
  single(FeatureList).all = all;
}

/** The first feature's entry under a key of one of its tables. */
export function fromFeatures<K extends 'windows' | 'actions' | 'scenes' | 'popups' | 'backPanels' | 'resources'>(
  table: K,
  key: string,
): NonNullable<Feature[K]>[string] | undefined {
  for (const one of features()) if (one[table]?.[key]) return one[table][key] as NonNullable<Feature[K]>[string];
  return undefined;
}
