import { createHash } from 'node:crypto';
import { build } from 'esbuild';
import { type Browser, chromium } from 'playwright-core';
import { chromium as findChromium } from '../../tools/chromium.js';
import type { Picture, Wish } from '../picture/renderer.ts';
import type { Solid } from '../picture/solid.ts';

/** Runs the renderer in a browser, which starts with the first picture. */
export class Studio {
  private readonly script = build({
    entryPoints: ['art/picture/page.ts'],
    bundle: true,
    minify: true,
    write: false,
    format: 'iife',
  }).then(({ outputFiles }) => outputFiles[0]?.text ?? '');
  /** A hash of the renderer: when it changes, all pictures are drawn again. */
  readonly version = this.script.then((text) => createHash('sha256').update(text).digest('hex'));
  private browser: Promise<Browser> | undefined;
  private page: ReturnType<Studio['open']> | undefined;

  async draw(
    { vertices, lamps, lot }: Solid & { vertices: Float32Array<ArrayBuffer> },
    wish: Wish,
  ): Promise<Picture> {
    this.page ??= this.open();
    const page = await this.page;
    const solid = { vertices: Buffer.from(vertices.buffer).toString('base64'), lamps, lot };
    const picture = await page.evaluate(([sent, options]) => drawPicture(sent, options), [
      solid,
      wish,
    ] as const);
    const { day, night } = picture;
    return {
      ...picture,
      day: new Uint8Array(Buffer.from(day, 'base64')),
      night: new Uint8Array(Buffer.from(night, 'base64')),
    };
  }

  async close(): Promise<void> {
    await (await this.browser)?.close();
  }

  private async open() {
    this.browser = chromium.launch({
      executablePath: findChromium(),
      args: [
        '--no-sandbox',
        '--use-angle=swiftshader',
        '--enable-unsafe-swiftshader',
        '--ignore-gpu-blocklist',
      ],
    });
    const page = await (await this.browser).newPage();
    page.on('pageerror', (error) => console.error(error));
    await page.addScriptTag({ content: await this.script });
    return page;
  }
}
