/** In milliseconds. Each pause is twice as long as the one before. */
const FIRST_PAUSE = 5000;

/** Asks for a picture again until it comes, as the network may be gone for a while, such as in a tunnel. */
export function retryPicture(picture: HTMLImageElement) {
  let pause = FIRST_PAUSE;
  picture.onerror = () => {
    const { src } = picture;
    setTimeout(() => {
      picture.src = src;
    }, pause);
    pause *= 2;
  };
}
