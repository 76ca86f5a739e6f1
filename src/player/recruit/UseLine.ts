import { getLanguage } from '../../core/text/LanguageManager';
import { filling, well } from '../../core/ui/style';
import { TAP } from '../../engine/component';
import { label } from '../../engine/kit';
import { part, skin, skinned, View } from '../../engine/skin';
import type { HeroVo } from '../hero/HeroVo';
import type { Joiner } from '../lineUp/joiners';
import { melt, soulsOf, useOfSouls, visitSouls } from './souls';
import { spareBefore, usesOf } from './uses';

const SIZE = { width: 460, height: 40 };

const UseLineSkin = skin(
  'UseLineSkin',
  { ...SIZE, touchChildren: false },
  well({ ...SIZE }),
  label('useLb', { size: 24, ...filling() }),
);

/** A line about what a new hero is good for. If a tap on it does something, it is underlined. */
class UseLine extends skinned(View, UseLineSkin) {
  /** Lets a hero join the line-up. */
  seats?: (joiner: Joiner) => void;
  /** Called before the line leads to another window. */
  leaves?: () => void;
  private take?: () => void;

  protected override childrenCreated(): void {
    super.childrenCreated();
    this.on(TAP, () => this.take?.());
  }

  /** `best` is the hero who should join the line-up now, if a tap may let him do so. It can be another hero. */
  show({ heroId }: HeroVo, isNew: boolean, best?: Joiner): void {
    const [{ says, explains = says, isGain, joiner, spare }] = usesOf([heroId]);
    this.useLb.look = isGain ? 'gain' : 'note';
    if (spare) this.offerSouls(spare);
    else if (joiner && best) this.offerSeat(best.hero.heroId === heroId ? explains : nameBetter(best), best);
    else this.say(explains || (isNew ? '' : getLanguage(1011422 /* 已有此英雄 */)));
    this.visible = !!this.useLb.text;
  }

  private say(text: string, take?: () => void): void {
    this.useLb.text = text;
    this.useLb.underline = !!take;
    this.take = take;
  }

  private offerSeat(text: string, joiner: Joiner): void {
    this.say(text, () => this.seats?.(joiner));
  }

  /** Offers to turn the hero into souls, together with those in the bag whom nobody needs. */
  private offerSouls(spare: HeroVo): void {
    const spares = [spare, ...spareBefore([spare.heroId])];
    const { says, goods } = useOfSouls(spares);
    const [count, souls] = [spares.length, soulsOf(spares)];
    const use = count === 1 ? getLanguage(1013043 /* 可换{… */, souls) : getLanguage(1013046 /* {0}… */, count, souls);
    this.say(use + says, () => this.takeSouls(spares, goods));
  }

  /** Turns the heroes into souls. If these are enough for goods of the shop, the line then leads there. */
  private takeSouls(spares: HeroVo[], goods: number): void {
    const spend = () => {
      this.leaves?.();
      visitSouls(goods);
    };
    melt(spares, () => {
      if (goods) this.say(getLanguage(1016805 /* 去换神将碎片 */), spend);
      else this.say(getLanguage(1013047 /* 已换将魂 */));
    });
  }
}
export const useLine = part(UseLine);

const nameBetter = ({ hero, gain }: Joiner): string =>
  getLanguage(1018532 /* {0}更合适 战… */, hero.name, Math.floor(gain));
