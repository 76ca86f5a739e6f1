import { MovieClip } from '../../core/anim/MovieClip';
import { bubble, paper, paperInner } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import type { Component } from '../../engine/component';
import { area, label } from '../../engine/kit';
import { type SkinNode, setProps } from '../../engine/skin';

/** What every tab stands on: paper with a hero who says what it is about, and below that the tab's own parts. */
export const sheet = <N extends string, const C extends readonly SkinNode<any>[]>(said: N, ...children: C) =>
  paper(
    { height: 680, centerY: -116 },
    paperInner({ y: 20, height: 256 }),
    area('stand', { x: 114, y: 262, width: 0, height: 0 }),
    bubble(
      { x: 218, y: 66, width: 364, height: 136 },
      label(said, {
        look: 'onPaper',
        left: 40,
        right: 20,
        top: 6,
        bottom: 16,
        lineSpacing: 4,
        verticalAlign: 'middle',
      }),
    ),
    ...children,
  );

/** Base of the tabs: brings the hero. */
export abstract class ShareTab extends UIPanel {
  protected abstract hero: string;
  declare readonly stand: Component;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.stand.addChild(setProps(new MovieClip(this.hero), { scaleX: 1.25, scaleY: 1.25 }));
  }
}
