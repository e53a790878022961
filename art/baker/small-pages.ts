import sharp from 'sharp';
import { ATLAS_FOLDER, type AtlasPage } from './existing-atlas.ts';

const QUALITY = { quality: 70, alphaQuality: 70, smartSubsample: true, effort: 6 };

/** Writes half-size copies of the pages for the first view. They load in a quarter of the time. */
export async function writeSmallPages(pages: AtlasPage[]): Promise<void> {
  for (const [number, page] of pages.entries()) {
    // Unchanged pages already have theirs.
    if (page.small || page.b || page.w || page.nm) continue;
    pages[number] = { ...page, small: { d: await writeSmall(page.day), n: await writeSmall(page.night) } };
  }
}

async function writeSmall(file: string): Promise<string> {
  const small = file.replace('atlas-', 'atlas-small-');
  const { width = 0, height = 0 } = await sharp(`${ATLAS_FOLDER}/${file}`).metadata();
  // With even sizes, each small pixel covers exactly four.
  const even = await sharp(`${ATLAS_FOLDER}/${file}`)
    .extend({ right: width % 2, bottom: height % 2, background: '#0000' })
    .png({ compressionLevel: 1 })
    .toBuffer();
  await sharp(even)
    .resize({ width: Math.ceil(width / 2) })
    .webp(QUALITY)
    .toFile(`${ATLAS_FOLDER}/${small}`);
  return small;
}
