import { MovieClip } from '../../core/anim/MovieClip';
import { BOTTOM_BAR, bubble, paper } from '../../core/ui/style';
import { UIPanel } from '../../core/ui/UIComponent';
import type { Component } from '../../engine/component';
import { area, group, label } from '../../engine/kit';
import { bundle, type SkinNode, setProps } from '../../engine/skin';

/** Pixels from the foot of the screen to the paper, which ends above the tabs. */
const PAPER_BOTTOM = BOTTOM_BAR + 140;
const PAPER_HEIGHT = 428;

/**
 * The background of every tab: paper with the tab's own parts, and above it a hero who says what the tab is about. The
 * hero's bubble has `room` pixels below the words for something else.
 */
export const sheet = <N extends string, const C extends readonly SkinNode<any>[]>(
  { said, room = 0 }: { said: N; room?: number },
  ...children: C
) =>
  bundle(
    group(
      'friend',
      { left: 0, right: 0, bottom: PAPER_BOTTOM + PAPER_HEIGHT - 14, height: 300 },
      area('stand', { x: 128, y: 296, width: 0, height: 0 }),
      bubble(
        { x: 250, y: 74 - room, width: 374, height: 126 + room },
        label(said, {
          look: 'onPaper',
          left: 16,
          right: 10,
          top: 6,
          bottom: 22 + room,
          align: 'center',
          verticalAlign: 'middle',
          lineSpacing: 6,
        }),
      ),
    ),
    paper({ height: PAPER_HEIGHT, bottom: PAPER_BOTTOM }, ...children),
  );

/** Base of the tabs: shows the hero. */
export abstract class ShareTab extends UIPanel {
  protected abstract hero: string;
  declare readonly stand: Component;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.stand.addChild(setProps(new MovieClip(this.hero), { scaleX: 1.7, scaleY: 1.7 }));
  }
}
