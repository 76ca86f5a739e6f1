import { platform } from '../../engine/platform';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import type { Channel, Sound } from '../../engine/sound';
import { Stage } from '../../engine/stage';

const SWITCH = 'soundOpen';

/** Music and effects by their resource keys, as in "drop_mp3". One switch, which the device remembers, is for both. */
export class SoundManager {
  static get instance(): SoundManager {
    return single(SoundManager);
  }

  private music?: Channel;
  /** The present music. Also set while sound is off, so that it can start later. */
  private nowBg?: string;
  /** Sounds that were ended before they had loaded. */
  private closed = new Set<string>();

  constructor() {
    Stage.instance.watchActive(() => this.startMusic());
  }

  get bgState(): boolean {
    return platform.storage.get(SWITCH) !== 'false';
  }
  set bgState(on: boolean) {
    platform.storage.set(SWITCH, String(on));
    this.startMusic();
  }

  /** Plays an effect once. It may overlap itself. */
  play(name: string): void {
    this.closed.delete(name);
    this.load('load', name, (sound) => !this.closed.has(name) && sound.play());
  }

  /** Plays a music from now on; one that plays already goes on. */
  playBg(name: string): void {
    if (name === this.nowBg || !resources.knows(name)) return;
    this.nowBg = name;
    this.startMusic();
  }

  /** Ends an effect, as a voice that the next one follows, and frees it. */
  clearSound(name: string): void {
    this.closed.add(name);
    (resources.get(name) as Sound | undefined)?.close();
    resources.release(name);
  }

  private startMusic(): void {
    this.music?.stop();
    this.music = undefined;
    const name = this.nowBg;
    if (!name) return;
    // Music is larger than a screen's files: no screen should wait for it.
    this.load('loadLast', name, (sound) => {
      if (name === this.nowBg) this.music ??= sound.play(-1);
    });
  }

  /** Sounds can arrive late: they look again whether they may be heard. */
  private load(how: 'load' | 'loadLast', name: string, start: (sound: Sound) => void): void {
    if (this.isSilent || !resources.knows(name)) return;
    resources[how](name).then((sound?: Sound) => {
      if (sound && !this.isSilent) start(sound);
    });
  }

  private get isSilent(): boolean {
    return !this.bgState || Stage.instance.active === false;
  }
}
