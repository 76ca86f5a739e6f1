import { bitmapLabel, image } from '../../engine/kit';
import { single } from '../../engine/single';
import { skin, skinned, View } from '../../engine/skin';
import { Stage } from '../../engine/stage';
import { stopTweens, tween } from '../../engine/tween';
import { BindUtil, type Data } from '../mvc/data';
import { RTimer } from '../time/RTimer';

const COUNTING_STEPS = 12;
const digits = { letterSpacing: -4 };

const PowerChangeSkin = skin(
  'PowerChangeSkin',
  {},
  image({ source: 'ui_json.ui_38', x: -60, y: -3 }),
  image({ source: 'ui_json.ui_7', x: 90, y: 3 }),
  bitmapLabel('power', { font: 'font4_fnt', ...digits, x: 123, y: 4 }),
  bitmapLabel('gain', { font: 'font2_fnt', ...digits }),
);

/** Shows that the player's power rises. The last digits roll for a moment, and the gain floats away. */
export class PowerChange extends skinned(View, PowerChangeSkin) {
  static get instance(): PowerChange {
    return single(PowerChange);
  }

  private role?: Data & { power: number };
  private lastPower?: number;
  private rolling = 0;
  private count = 0;
  private timer = new RTimer(50, () => this.roll());

  constructor() {
    super();
    this.eventMode = 'none';
  }

  /** Shows every rise of the player's power from now on. */
  start(role: Data & { power: number }): void {
    if (this.role) return;
    this.role = role;
    // The server may have sent the heroes already. The next change is then a rise.
    this.lastPower = role.power || undefined;
    // This loads the number's letters before they are needed.
    this.power.text = role.power;
    BindUtil.bindSetter(this.powerChange, role, 'power', this);
  }

  private powerChange(power: number): void {
    const last = this.lastPower ?? power;
    this.lastPower = power;
    if (power <= last) return;
    const stage = Stage.instance;
    this.position.set(stage.width / 2 - 190, stage.height / 2 - 60);
    stage.addChild(this);
    stopTweens(this.gain);
    this.rolling = String(power - last).length;
    this.gain.text = `+${power - last}`;
    this.gain.alpha = 1;
    this.gain.position.set(this.power.x + 18 * String(power).length + 30, 5);
    this.power.text = last;
    this.count = 0;
    this.timer.start();
  }

  private roll(): void {
    if (this.count++ < COUNTING_STEPS) {
      this.power.text = rolled(this.power.text, this.rolling);
      return;
    }
    this.timer.stop();
    this.power.text = this.role!.power;
    tween<typeof this.gain>(this.gain)
      .to({ y: -60, alpha: 0.2 }, 400)
      .call(() => this.removeFromParent());
  }
}

/** Raises each of the last `count` digits by one. A 9 becomes a 0. */
function rolled(number: string, count: number): string {
  const turning = number.slice(-count).padStart(count, '0');
  return number.slice(0, -count) + turning.replace(/\d/g, (digit) => String((Number(digit) + 1) % 10));
}
