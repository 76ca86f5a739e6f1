import { Graphics } from 'pixi.js';
import { tuned } from '../../config/loading/ConfigDefinition';
import { Tuning } from '../../config/tuning';
import { MovieClip } from '../../core/anim/MovieClip';
import { SCENE_ID_WAR } from '../../core/constants';
import { MvcEventDispatcher } from '../../core/mvc/events';
import { ListRenderer } from '../../core/ui/ListRenderer';
import { clock } from '../../engine/clock';
import { Component, draw } from '../../engine/component';
import { image, label } from '../../engine/kit';
import { platform } from '../../engine/platform';
import { skin, skinned } from '../../engine/skin';
import { OWN } from '../../growth/beasts/rules';
import { ShengShSkillDefinition } from '../../growth/beasts/tables';
import { WarData } from '../WarData';
import { WarMainSkillEvent } from '../WarEvents';

/** Key under which the device remembers whether the lord casts by himself: "0" is no. */
export const AUTO = 'autoEft';

/** The kind of record that ends a fight. */
const END_RECORD = 3;

const COVER_STEPS = 50;
const DEGREES_PER_STEP = 360 / COVER_STEPS;
/** Radius of the sector that shows the rest of the shade. It is larger than any button. */
const CLIP_RADIUS = 200;

/** Shade on a round button that rests; it is wiped away clockwise, from three o'clock on. */
export class SkillCd extends Component {
  private wiped = 0;
  private timer = 0;
  private done?: () => void;
  private sector = draw(this, new Graphics());

  constructor(diameter = 100) {
    super();
    this.touchEnabled = false;
    const disc = draw(this, new Graphics().circle(0, 0, diameter / 2).fill({ color: 0, alpha: 0.45 }));
    disc.mask = this.sector;
    this.on('removed', () => clock.cancel(this.timer));
  }

  play(duration = 500, done?: () => void): void {
    clock.cancel(this.timer);
    this.done = done;
    this.wiped = 0;
    this.cover();
    this.timer = clock.every(duration / COVER_STEPS, () => this.step(), true);
  }

  private step(): void {
    if (this.wiped >= 360) {
      this.removeFromParent();
      this.done?.();
      return;
    }
    this.cover();
    this.wiped += DEGREES_PER_STEP;
  }

  private cover(): void {
    this.sector.clear();
    if (!this.wiped) return;
    const from = (this.wiped / 180) * Math.PI;
    this.sector
      .moveTo(0, 0)
      .arc(0, 0, CLIP_RADIUS, from, 2 * Math.PI)
      .closePath()
      .fill(0xffffff);
  }
}

const BUTTON_MIDDLE = { x: 40, y: 40 };

const MainSkillRenderSkin = skin(
  'MainSkillRenderSkin',
  { width: 80, height: 92, touchChildren: false },
  image('pic', { width: 80, height: 80 }),
  image('plate', { source: '3_json.cost', x: 18, y: 64 }),
  label('count', { look: 'count', size: 20, x: 20, y: 66, width: 40, align: 'center' }),
);

/** The skill of a beast. It shines when the lord can cast it, and has a shade while it rests. */
export class MainSkillRender extends skinned(ListRenderer<number>, MainSkillRenderSkin) {
  /** Energy that the skill takes. */
  fury = 0;
  private restTime = 0;
  private readonly lordRest = new SkillCd(66);
  private readonly ownRest = new SkillCd(66);
  private readyLight?: MovieClip;

  constructor() {
    super();
    for (const cd of [this.lordRest, this.ownRest]) cd.position.copyFrom(BUTTON_MIDDLE);
  }

  get skillId(): number {
    return this.data;
  }
  get isResting(): boolean {
    return !!this.lordRest.parent || !!this.ownRest.parent;
  }

  protected refresh(): void {
    for (const cd of [this.lordRest, this.ownRest]) cd.removeFromParent();
    const row = this.skillId > 0 ? ShengShSkillDefinition.instance.getVo1(this.skillId, OWN) : undefined;
    this.touchEnabled = this.plate.visible = !!row;
    this.pic.source = row ? `${row.hit_eff}1_png` : '3_json.3_20';
    this.count.text = row ? row.skill_fury : '';
    this.fury = row?.skill_fury ?? 0;
    this.restTime = row?.skill_cd ?? 0;
    this.setEnergyMc();
  }

  /** Shows whether the skill can be cast. If automatic casts are on, the lord casts it now. */
  setEnergyMc(): void {
    const battle = WarData.instance;
    const { mainEnergy = -1, report } = battle;
    const isReady = this.skillId > 0 && !this.isResting && this.fury <= mainEnergy && !!report?.valid;
    if (!isReady) this.readyLight?.removeFromParent();
    else if (!this.readyLight?.parent) {
      this.readyLight ??= new MovieClip('mainskillmc');
      this.readyLight.position.copyFrom(BUTTON_MIDDLE);
      // The light lies under the plate, so that players can read the price.
      this.addChildAt(this.readyLight, this.getChildIndex(this.plate)).gotoAndPlay('daiji');
    }
    if (
      !isReady ||
      battle.isPvp ||
      battle.isAutoSkill ||
      // Players still see the last strikes, but the fight is over.
      battle.reportList.at(-1)?.type === END_RECORD ||
      platform.storage.get(AUTO) === '0' ||
      this.skillId !== battle.getNowManSkillId()
    )
      return;
    battle.isAutoSkill = true;
    MvcEventDispatcher.dispatch(SCENE_ID_WAR, new WarMainSkillEvent({ id: this.skillId }));
  }

  /** Begins the pause after a cast. */
  playCd0(): void {
    this.addChild(this.lordRest).play(tuned(Tuning.lordRest));
  }

  /** Begins the longer pause of the beast that was used. */
  playCd1(): void {
    this.addChild(this.ownRest).play(this.restTime, () => this.setEnergyMc());
  }
}
