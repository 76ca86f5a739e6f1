import { assign } from '../engine/assign';
import { Button, type ButtonProps } from '../engine/button';
import { Component } from '../engine/component';
import { Image } from '../engine/image';
import { Label } from '../engine/label';
import { part, setProps } from '../engine/skin';

/** Height of the sign above its name. */
const SIGN_HEIGHT = 60;

/** A sign in a scene, with its name below. Its corner shows a red dot, or how many things wait there. */
export class SceneSign extends Button {
  readonly note = setProps(new Image(), { source: 'kit_json.dot', centerX: 26, y: 0, visible: false });
  private readonly bubble = setProps(new Component(), { width: 36, height: 36, centerX: 24, y: -7, visible: false });
  private readonly number = setProps(new Label(), {
    look: 'count',
    size: 21,
    left: -4,
    right: -4,
    top: 0,
    bottom: 2,
    align: 'center',
    verticalAlign: 'middle',
  });

  constructor() {
    super();
    this.kind = 'plain';
    const ground = setProps(new Image(), { source: 'tipBtn_json.level', percentWidth: 100, percentHeight: 100 });
    this.bubble.addChild(ground, this.number);
    this.addChild(this.note, this.bubble);
    this.picture.on('came', () => this.showName());
  }

  protected override refresh(): void {
    super.refresh();
    this.showName();
  }
  /** Hides the name until the picture is loaded. */
  private showName(): void {
    this.caption.alpha = this.picture.isAwaited ? 0 : 1;
  }

  /** Shows a number instead of the red dot. With 0, it shows nothing. */
  set count(count: number) {
    this.bubble.visible = count > 0;
    this.number.text = count > 99 ? '99+' : count;
  }

  protected override arrange(): void {
    this.picture.pin({ centerX: 0, top: 0 });
    assign(this.picture, { width: SIGN_HEIGHT, height: SIGN_HEIGHT });
    this.caption.pin({ left: 3, right: 3, bottom: 0 });
    this.caption.setLooks({ align: 'center', size: 20, fit: true });
  }
}

export const sceneSign = part<SceneSign, ButtonProps>(SceneSign);
