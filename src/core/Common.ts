import { Component } from '../engine/component';
import { single } from '../engine/single';

/** State that the whole client shares: the stage's size and layers, and whether the app is in front. */
export class Common {
  static get instance(): Common {
    return single(Common);
  }

  /** Layers from bottom to top. A few dialogs lie directly on the stage, above all layers. */
  readonly sceneLayer = layer('sceneLayer');
  readonly uiLayer = layer('uiLayer');
  readonly popLayer = layer('popLayer');
  readonly stageWidth = 640;
  /** Height of the stage. It follows the screen, between `minHeight` and `maxHeight`. */
  stageHeight = 1136;
  /** Pixels of the stage beyond `minHeight`. 0 if the stage doesn't fill the screen. */
  panelNum = 0;
  readonly minHeight = 1136;
  readonly maxHeight = 1336;
  /** Whether the app is in front. Undefined until the stage has reported it. */
  active?: boolean;
  /** Whether the files for the start are loaded and the login has begun. */
  hasInit = false;
  /** Whether the server has ended the login, so that the player has to sign in again. */
  needRelogin = false;
}

/** A layer takes no touches itself. The parts in it do. */
function layer(label: string): Component {
  const component = new Component();
  component.label = label;
  component.touchThrough = true;
  return component;
}
