import { addAllRewards } from '../../config/formats/rewards';
import { tellFeatures } from '../../core/feature';
import { SocketService } from '../../core/net/SocketService';
import { clock } from '../../engine/clock';
import { heroesIn } from '../../player/hero/HeroVo';

/** How often it looks whether the last answer is there. */
const LOOK = 100;

/** What one tap brings by several answers: shown as one, when the last is there. */
export class Gains {
  private gathered: string[] = [];

  add(rewards: string): void {
    if (!this.gathered.length) clock.after(LOOK, this.show);
    this.gathered.push(rewards);
  }

  private readonly show = (): void => {
    if (SocketService.instance.owed !== undefined) {
      clock.after(LOOK, this.show);
      return;
    }
    const all = addAllRewards(this.gathered.join(';'));
    this.gathered = [];
    tellFeatures('showRewards', all);
    // Heroes come in person.
    const heroes = heroesIn(all);
    if (heroes.length) tellFeatures('showHeroes', heroes);
  };
}
