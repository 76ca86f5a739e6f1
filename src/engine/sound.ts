import { Howl } from 'howler';

/** A sound of the pack. It can play several times at once. Each play has a channel of its own. */
export interface Sound {
  /** Plays from the beginning, once or for ever (`loops` is -1). */
  play(loops?: number): Channel;
  /**
   * Stops all channels and frees the memory. The sound can't play again after this, so its resource must be released,
   * too.
   */
  close(): void;
}

export interface Channel {
  /** Sets the volume, 0 to 1. Each play begins with 1. */
  setVolume(volume: number): void;
  stop(): void;
}

/**
 * A sound in the browser, which keeps a page silent until its first touch. A sound that plays for ever waits for that
 * touch. Any other sound is dropped, as it would come too late.
 */
export class PageSound implements Sound {
  constructor(private howl: Howl) {}

  static load(url: string): Promise<Sound> {
    return new Promise((resolve, reject) => {
      const howl = new Howl({
        src: url,
        onload: () => resolve(new PageSound(howl)),
        onloaderror: (_, error) => reject(new Error(`no sound ${url}: ${error}`)),
      });
    });
  }

  play(loops = 1): Channel {
    const touched = navigator.userActivation?.hasBeenActive ?? true;
    if (loops !== -1 && !touched) return { setVolume() {}, stop() {} };
    const { howl } = this;
    const id = howl.play();
    howl.loop(loops === -1, id);
    return { setVolume: (volume) => howl.volume(volume, id), stop: () => howl.stop(id) };
  }

  close(): void {
    this.howl.unload();
  }
}
