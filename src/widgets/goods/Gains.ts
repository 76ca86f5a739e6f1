import { addAllRewards } from '../../config/formats/rewards';
import { tellFeatures } from '../../core/feature';
import { SocketService } from '../../core/net/SocketService';
import { clock } from '../../engine/clock';
import { heroesIn } from '../../player/hero/HeroVo';

/** Milliseconds between two checks whether the last answer has come. */
const CHECK_INTERVAL = 100;

/** Collects the rewards of several answers, and shows them together after the last one. */
export class Gains {
  private gathered: string[] = [];

  add(rewards: string): void {
    if (!this.gathered.length) clock.after(CHECK_INTERVAL, this.show);
    this.gathered.push(rewards);
  }

  private readonly show = (): void => {
    if (SocketService.instance.owed !== undefined) {
      clock.after(CHECK_INTERVAL, this.show);
      return;
    }
    const all = addAllRewards(this.gathered.join(';'));
    this.gathered = [];
    tellFeatures('showRewards', all);
    // New heroes are presented in their own way.
    const heroes = heroesIn(all);
    if (heroes.length) tellFeatures('showHeroes', heroes);
  };
}
