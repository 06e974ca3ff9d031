import { type ComponentRef, useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { animate } from '../../../platform/animation';
import { Picture } from '../../../platform/Picture';
import { URI } from '../../display/URI';
import { LaurelView } from '../LaurelView';

const SIZE = 150;

/** An easing that overshoots and swings a few times before it settles. */
const ELASTIC = 'linear(0, 0.6 8%, 1.25 18%, 1.1 26%, 0.88 36%, 0.96 45%, 1.06 55%, 1 65%, 0.98 75%, 1)';

/** A laurel wreath that springs up when the user has reached the prestige league. */
export function ProUnlockedView() {
  const picture = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(() => {
    animate(picture.current, [{ opacity: 0, transform: 'scale(0)' }, {}], {
      duration: 1600,
      easing: ELASTIC,
    });
  }, []);
  return (
    <View style={styles.card}>
      <View ref={picture} style={styles.picture}>
        <Picture uri={URI.get('reward_back')!.uri} width={SIZE} height={SIZE} />
        <View style={styles.laurel}>
          <LaurelView size={96} />
        </View>
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  card: {
    alignSelf: 'center',
    marginTop: 16,
    width: SIZE,
    height: SIZE,
    overflow: 'hidden',
    borderRadius: 12,
    boxShadow: '0 2px 6px rgba(0,0,0,0.25)',
  },
  picture: { width: SIZE, height: SIZE, alignItems: 'center', justifyContent: 'center' },
  laurel: { position: 'absolute' },
});
