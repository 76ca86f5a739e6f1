import { ListRenderer } from '../../core/ui/ListRenderer';
import { image, label } from '../../engine/kit';
import { skin, skinned } from '../../engine/skin';
import { RoleData } from '../../player/RoleData';
import { GgzjBattleData } from './GgzjBattleData';
import { GgzjBattleDefinition, type GgzjBattleVo } from './tables';

/** Looks of a stage's tab: the player's stage, finished ones, and later ones. */
const looks = {
  current: { picture: '236_json.236_7', color: '#462b22' },
  cleared: { picture: '236_json.236_6', color: '#e3d288' },
  locked: { picture: '236_json.236_1', color: '#2e2b2a' },
} as const;

const GgzjBattleRenderSkin = skin(
  'GgzjBattleRenderSkin',
  { width: 88, height: 76, touchChildren: false },
  image('tower'),
  label('nameLb', {
    look: 'title',
    size: 34,
    stroke: 0,
    width: 88,
    height: 58,
    align: 'center',
    verticalAlign: 'middle',
  }),
  image('lock', { source: 'kit_json.lock', x: 60, y: 30, width: 32, height: 32 }),
  image('chosen', { source: '236_json.chosen', x: 28, y: 58 }),
);

/** A stage's tab. Its data is the first fight of the stage. */
export class GgzjBattleRender extends skinned(ListRenderer<GgzjBattleVo>, GgzjBattleRenderSkin) {
  protected refresh(): void {
    const gauntlet = GgzjBattleData.instance;
    const look = this.lookOf();
    this.tower.source = looks[look].picture;
    this.nameLb.text = this.data.stage;
    this.nameLb.color = looks[look].color;
    this.lock.visible = look === 'locked';
    this.chosen.visible = gauntlet.dangqianId === gauntlet.getChChi(this.data.id);
  }

  private lookOf(): keyof typeof looks {
    const { id, lord_level } = this.data;
    const { level: next } = GgzjBattleData.instance;
    const { fights } = GgzjBattleDefinition.instance;
    const isReached = lord_level <= RoleData.instance.level;
    if ((isReached && next >= id && next < id + fights) || this.isWaiting()) return 'current';
    return next >= id + fights || (next === 0 && isReached) ? 'cleared' : 'locked';
  }

  /**
   * Whether this is the last stage of a finished chapter, and the next chapter needs a higher level. The player then
   * still stands here.
   */
  private isWaiting(): boolean {
    const { level, chapterId } = GgzjBattleData.instance;
    const table = GgzjBattleDefinition.instance;
    const { chapter, stage } = this.data;
    if (level || chapter !== chapterId || chapter === table.chapters || stage !== table.stages) return false;
    return table.getType(chapter + 1)[0].lord_level > RoleData.instance.level;
  }
}
