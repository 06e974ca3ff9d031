import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import { animate } from '../../platform/animation';
import { URI } from './URI';

const FADE_TIME = 8000;

/**
 * Whether a background has been shown since the app started. Only the first one darkens slowly at its edges.
 */
let isMounted = false;

/** Fills its parent with a picture that is darker at its edges. */
export function MainBackground({ source = 'back' }: { source?: string }) {
  const vignette = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    if (isMounted) return;
    isMounted = true;
    return animate(vignette.current, [{ opacity: 0 }, { opacity: 1 }], { duration: FADE_TIME });
  }, []);
  return (
    <View style={styles.container} aria-hidden>
      <Image style={styles.container} source={URI.get(source)} resizeMode="cover" />
      <View ref={vignette} style={styles.container}>
        <Image style={styles.container} source={URI.get('vignette')} resizeMode="stretch" />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  container: { position: 'absolute', top: 0, left: 0, width: '100%', height: '100%', pointerEvents: 'none' },
});
