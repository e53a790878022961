import { el } from './elements.ts';

/** The website that the game is a part of. */
export function siteOf() {
  return SETTINGS.siteAddress || location.origin;
}

export function gameAddress() {
  return `${siteOf()}/vobblehall/`;
}

/** Shortens an address for reading: no "https://", and no slash at the end. */
export function shortenUrl(address: string) {
  return address.replace(/^https?:\/\/|\/$/g, '');
}

/** The address of a prefilled post on X. */
export function postAddress(text: string, url?: string) {
  return `${SETTINGS.xProfiles}intent/post?${new URLSearchParams({ text, ...(url && { url }) })}`;
}

/** Returns null if the browser can't create the picture. */
export async function fileOf(canvas: HTMLCanvasElement, name: string) {
  const picture = await new Promise<Blob | null>((resolve) => canvas.toBlob(resolve, 'image/png'));
  return picture && new File([picture], name, { type: picture.type });
}

export function save(file: File) {
  const link = el('a');
  link.href = URL.createObjectURL(file);
  link.download = file.name;
  link.click();
  // The browser reads the file some time after the click.
  setTimeout(() => URL.revokeObjectURL(link.href), 10_000);
}
