import { el } from './elements.ts';

/** The game's public address, and the site that it lies on. */
export function siteOf() {
  return SETTINGS.siteAddress || location.origin;
}

export function gameAddress() {
  return `${siteOf()}/vobblehall/`;
}

/** An address as people write it. */
export function spoken(address: string) {
  return address.replace(/^https?:\/\/|\/$/g, '');
}

/** Where X opens a post that is written already. */
export function postAddress(text: string, url?: string) {
  return `${SETTINGS.xProfiles}intent/post?${new URLSearchParams({ text, ...(url && { url }) })}`;
}

/** A card as a file; nothing where the browser can't make one. */
export async function fileOf(canvas: HTMLCanvasElement, name: string) {
  const picture = await new Promise<Blob | null>((made) => canvas.toBlob(made, 'image/png'));
  return picture && new File([picture], name, { type: picture.type });
}

export function save(file: File) {
  const link = el('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  // The browser reads it after the click.
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000);
}
