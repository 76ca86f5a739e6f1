import { getLanguage } from '../../core/text/LanguageManager';
import { StagePanel } from '../../core/ui/StagePanel';
import { Button } from '../../engine/button';
import type { Component } from '../../engine/component';
import { Label } from '../../engine/label';

/** Base of the dialogs that every screen shares. Shown again, it takes its new contents and comes to the top. */
export abstract class Dialog extends StagePanel {
  /** Ids of the texts that never change, by the part that shows them. */
  protected texts: Record<string, number> = {};

  protected override childrenCreated(): void {
    super.childrenCreated();
    for (const [name, id] of Object.entries(this.texts)) setText(this.partNamed(name), getLanguage(id));
  }
}

function setText(part: Component | undefined, text: string): void {
  if (part instanceof Label || part instanceof Button) part.text = text;
}
