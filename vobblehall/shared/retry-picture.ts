/** Milliseconds, doubled after each attempt. */
const FIRST_DELAY_MS = 5000;

/** Retries a picture until it loads, as phones may be offline for a while. */
export function retryPicture(picture: HTMLImageElement) {
  let pause = FIRST_DELAY_MS;
  picture.onerror = () => {
    const { src } = picture;
    setTimeout(() => {
      picture.src = src;
    }, pause);
    pause *= 2;
  };
}
