import { Component } from '../engine/component';
import { single } from '../engine/single';

/** What the whole client shares: the stage's size and layers, and whether the app is in the foreground. */
export class Common {
  static get instance(): Common {
    return single(Common);
  }

  /** From bottom to top; single dialogs stand straight on the stage above them. */
  readonly sceneLayer = layer('sceneLayer');
  readonly uiLayer = layer('uiLayer');
  readonly popLayer = layer('popLayer');
  readonly stageWidth = 640;
  /** Height of the stage: that of the screen, but between the two limits below. */
  stageHeight = 1136;
  /** What the stage has beyond the lowest height, where it fills the screen. */
  panelNum = 0;
  readonly minHeight = 1136;
  readonly maxHeight = 1336;
  /** The app is in the foreground; undefined until the stage first says so. */
  active?: boolean;
  /** The start-up groups are loaded and the login road has begun. */
  hasInit = false;
  /** The server has ended the login: the next one begins anew. */
  needRelogin = false;
}

/** Takes no touches itself; what lies in it does. */
function layer(label: string): Component {
  const component = new Component();
  component.label = label;
  component.touchThrough = true;
  return component;
}
