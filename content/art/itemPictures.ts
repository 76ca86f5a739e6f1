import { draw } from '../../tools/pack/draw';
import type { PackFile } from '../../tools/pack/source';
import { readTables } from '../data/tables';
import { drawPicture, type PictureOf, pictures } from './pictures';

/** Every picture of items, skills and goods: the shared ones, then those that tables bring. */
export async function allPictures(): Promise<[name: string, of: PictureOf][]> {
  const all = new Map(Object.entries(pictures));
  for (const { file, pictures: own = {} } of await readTables()) {
    for (const [name, of] of Object.entries(own)) {
      if (all.has(name) && JSON.stringify(all.get(name)) !== JSON.stringify(of))
        throw new Error(`${file}: another picture is called ${name}`);
      all.set(name, of);
    }
  }
  return [...all];
}

/** The pictures of one share: each a small file of its own, which loads when a cell asks for it. */
export async function itemPictures(share: number, shares: number): Promise<PackFile[]> {
  const own = (await allPictures()).filter((_, k) => k % shares === share);
  return Promise.all(
    own.map(
      async ([name, of]): Promise<PackFile> => ({
        key: `${name}_png`,
        type: 'image',
        path: `assets/item/${name}.webp`,
        size: [90, 90],
        data: await draw(drawPicture(of), { scale: 1.4, quality: 80 }),
      }),
    ),
  );
}
