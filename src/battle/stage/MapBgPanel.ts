import { Common } from '../../core/Common';
import { clock } from '../../engine/clock';
import type { Component } from '../../engine/component';
import { group, image } from '../../engine/kit';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import { skin, skinned, View } from '../../engine/skin';
import { stopTweens, tween } from '../../engine/tween';
import { groundOf, HALL } from '../tables';
import { WarData } from '../WarData';

const FIELD_WIDTH = 640;
const FIELD_HEIGHT = 1336;
/** Pixels that the layers move when a fight begins. The farthest layer comes first, and moves least. */
const ways = [160, 320, 640];
/** Where the layers lie from the beginning in fights between players. */
const duelPlaces = [160, 640, 640];
const SLIDE_TIME = 1400;
const JOLT_WAY = 25;
const JOLT_COUNT = 7;
/** Scale of the ground while it shakes, so that no edge is seen. */
const SHAKING_SCALE = 1 + (2 * JOLT_WAY) / FIELD_WIDTH;

const twice = { x: FIELD_WIDTH, width: FIELD_WIDTH };

const MapBgPanelSkin = skin(
  'MapBgPanelSkin',
  { touchEnabled: false, touchChildren: false },
  group('group0', {}, image('bg0'), image('bg1', twice)),
  group('group1', {}, image('bg2'), image('bg3', twice)),
  group('group2', {}, image('bg4'), image('bg5', twice)),
);

/** The battlefield: three layers that pass by as the player's side comes in. */
export class MapBgPanel extends skinned(View, MapBgPanelSkin) {
  static get instance(): MapBgPanel {
    return single(MapBgPanel);
  }

  private map?: number;
  private timer = 0;
  /** How often the heroes have run on. */
  private runs = 0;

  /** Puts the battlefield under everything else in the host, at its starting position. */
  show1(host: Component, map = 1): void {
    host.addChildAt(this, 0);
    this.y = (Common.instance.stageHeight - FIELD_HEIGHT) / 2;
    if (map !== this.map) this.showMap(map);
    this.rest();
  }

  /** Slides the layers in at the beginning of a fight. */
  show(): void {
    this.rest();
    if (this.map === HALL) return;
    for (const [k, layer] of this.layers.entries()) {
      if (WarData.instance.isPvp) layer.x = -duelPlaces[k];
      else tween<Component>(layer).to({ x: -ways[k] }, SLIDE_TIME);
    }
  }

  /** Moves the near layers on, as if the heroes ran. The far layer stays, so that icons never cover its best part. */
  runOn(ms: number): void {
    if (this.map === HALL) return;
    for (const [k, layer] of this.layers.entries()) {
      if (k === 0) continue;
      const step = ways[k] / 2;
      stopTweens(layer);
      layer.x = -((this.runs * step) % FIELD_WIDTH);
      tween<Component>(layer).to({ x: layer.x - step }, ms);
    }
    this.runs++;
  }

  /** Shakes the ground when something heavy has landed. */
  shark(delay = 0): void {
    clock.cancel(this.timer);
    this.timer = clock.after(delay, () => {
      this.still();
      this.scale.set(SHAKING_SCALE);
      this.pivot.set((FIELD_WIDTH * (1 - 1 / SHAKING_SCALE)) / 2, (FIELD_HEIGHT * (1 - 1 / SHAKING_SCALE)) / 2);
      const { y } = this;
      const chain = tween<MapBgPanel>(this);
      for (let k = 0; k < JOLT_COUNT; k++)
        chain.to({ x: k % 2 ? JOLT_WAY : -JOLT_WAY, y: y + (k % 2 ? JOLT_WAY : -JOLT_WAY) }, 60);
      chain.to({ x: 0, y }, 60).call(() => this.still());
    });
  }

  hide(): void {
    this.rest();
    this.removeFromParent();
  }

  private get layers(): Component[] {
    return [this.group0, this.group1, this.group2];
  }

  /** The last ground stays until all of the next one is there. */
  private showMap(map: number): void {
    this.map = map;
    const pictures = groundOf(map);
    const paint = () => {
      if (map !== this.map) return;
      for (const k of [0, 1, 2] as const) {
        this[`bg${(2 * k) as 0 | 2 | 4}`].source = pictures[k];
        this[`bg${(2 * k + 1) as 1 | 3 | 5}`].source = map === HALL ? undefined : pictures[k];
      }
    };
    if (resources.isLoaded(pictures)) paint();
    else void resources.load(pictures).then(paint);
  }

  /** Ends all motion of the layers. */
  private rest(): void {
    clock.cancel(this.timer);
    this.still();
    this.runs = 0;
    for (const layer of this.layers) {
      stopTweens(layer);
      layer.x = 0;
    }
  }

  private still(): void {
    stopTweens(this);
    this.scale.set(1);
    this.pivot.set(0);
    this.x = 0;
    this.y = (Common.instance.stageHeight - FIELD_HEIGHT) / 2;
  }
}
