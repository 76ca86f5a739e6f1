import { platform } from '../../engine/platform';
import { resources } from '../../engine/resources';
import { single } from '../../engine/single';
import type { Channel, Sound } from '../../engine/sound';
import { Stage } from '../../engine/stage';

const SWITCH = 'soundOpen';

/**
 * Plays music and effects by their resource keys, such as "drop_mp3". One switch turns both on or off, and the device
 * remembers it.
 */
export class SoundManager {
  static get instance(): SoundManager {
    return single(SoundManager);
  }

  private music?: Channel;
  /** Key of the present music. It is also set while the sound is off, so that the music can start later. */
  private nowBg?: string;
  /** Sounds that were stopped before they were loaded. */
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

  /** Plays an effect once. The same effect can play several times at once. */
  play(name: string): void {
    this.closed.delete(name);
    this.load('now', name, (sound) => !this.closed.has(name) && sound.play());
  }

  /**
   * Changes the music. If this music plays already, it goes on. The memory of the one before is freed, as music takes as
   * much as four screens.
   */
  playBg(name: string): void {
    if (name === this.nowBg || !resources.knows(name)) return;
    const last = this.nowBg;
    this.nowBg = name;
    this.startMusic();
    if (last) this.clearSound(last);
  }

  /** Stops an effect and frees its memory. This ends, for example, a voice before the next one speaks. */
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
    // Music files are larger than the files of a screen, so they load last.
    this.load('idle', name, (sound) => {
      if (name === this.nowBg) this.music ??= sound.play(-1);
      else this.clearSound(name);
    });
  }

  /** Loads a sound and starts it, unless the sound was turned off meanwhile. */
  private load(when: 'now' | 'idle', name: string, start: (sound: Sound) => void): void {
    if (this.isSilent || !resources.knows(name)) return;
    // An effect that comes too late isn't wanted any more.
    resources.load(name, when, { once: when === 'now' }).then((sound?: Sound) => {
      if (sound && !this.isSilent) start(sound);
    });
  }

  private get isSilent(): boolean {
    return !this.bgState || Stage.instance.active === false;
  }
}
