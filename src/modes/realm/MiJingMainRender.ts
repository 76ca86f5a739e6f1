/*
 * Draws one gate of the realm from its MiJingVo and tells whether the player may pass. The state
 * comes from stageAll in MiJingData and the level in RoleData, while taps are handled by the panel
 * that holds the gates.
 */
import { ListRenderer } from '../../core/ui/ListRenderer';
import { button, image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { MiJingData } from './MiJingData';
import type { MiJingVo } from './tables';

const GATE = { width: 176, height: 162 };

const MiJingMainRenderSkin = skin(
  'MiJingMainRenderSkin',
  GATE,
  image('light', { source: '263_json.light', x: -32, y: -42, touchEnabled: false }),
  button('btn', { kind: 'plain', ...GATE }),
  image('pic', { source: '263_json.locked', x: 20, y: 0, touchEnabled: false }),
  image('bg', { x: 0, y: 112, touchEnabled: false }),
  label('nameLb', {
    look: 'body',
    x: 20,
    y: 112,
    width: 136,
    height: 40,
    touchEnabled: false,
    align: 'center',
    verticalAlign: 'middle',
    fit: true,
  }),
);

/** The gate to a stage of the realm. */
export class MiJingMainRender extends skinned(ListRenderer<MiJingVo>, MiJingMainRenderSkin) {
  /** Whether the player may enter. This needs a high enough level. */
  get isOpen(): boolean {
    return MiJingData.instance.stageAll.includes(this.data.stage) && RoleData.instance.level >= this.data.lord_level;
  }

  protected refresh(): void {
    const { id, stage, pic, stage_name } = this.data;
    this.label = String(id);
    this.btn.up = `263_json.263_${pic}`;
    // The pressed picture has the next number: pic 5 uses 263_5 and 263_6. So pic has to be a
    // number, because + would join texts.
    this.btn.down = `263_json.263_${pic + 1}`;
    this.nameLb.text = stage_name;
    const { isOpen } = this;
    // A light marks the highest open stage.
    const isNext = isOpen && stage === Math.max(...MiJingData.instance.stageAll);
    // If stageAll is 1, 2, 3 and the level is too low for stage 3, no gate is lit: stage 2 is open
    // but not the highest.
    this.light.visible = isNext;
    this.pic.visible = !isOpen;
    this.bg.source = `263_json.plaque${isNext ? 'Next' : isOpen ? '' : 'Off'}`;
    this.nameLb.color = isOpen ? '#fff3cf' : '#e9e0f6';
  }
}
