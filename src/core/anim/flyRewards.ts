import type { IItemDisplay } from '../hooks';
import { SoundManager } from '../sound/SoundManager';
import { ShopBuyShowPanel } from './ShopBuyShowPanel';

/** Lets rewards fly to the places where the player sees the new amounts, with the sound of falling coins. */
export function flyRewards(rewards: IItemDisplay[] | undefined): void {
  if (!rewards) return;
  flySilently(rewards);
  SoundManager.instance.play('drop_mp3');
}

/** The same without the sound. */
export function flySilently(rewards: IItemDisplay[]): void {
  for (const { pic, num, coding = '' } of rewards) {
    const kind = ['copper', 'gold'].indexOf(coding) + 1;
    if (kind > 0) ShopBuyShowPanel.show1(`${pic}_png`, num, kind);
    else ShopBuyShowPanel.show(`${pic}_png`, num);
  }
}
