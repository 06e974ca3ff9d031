import { observer } from 'mobx-react-lite';
import { type ComponentRef, type ReactNode, useLayoutEffect, useRef } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Side } from '../../modules/game/Side';
import { animate } from '../../platform/animation';
import { Colors } from '../theme/Colors';
import { Styles } from '../theme/Styles';
import { Glyph } from './Glyph';

interface CalloutProps {
  /** The side of the table that the bubble belongs to. */
  readonly side: Side;
  readonly text?: string;
  /** An icon that is shown before the text of the speech bubble. */
  readonly icon?: ReactNode;
  readonly is_visible?: boolean;
}

const arrows = {
  South: 'arrow-drop-down',
  West: 'arrow-left',
  North: 'arrow-drop-up',
  East: 'arrow-right',
} as const;

const ARROW_SIZE = 48;
const ARROW_OVERLAP = -22;
/** Texts with at least this many characters are shown in a smaller font. */
const LONG_TEXT = 8;

/**
 * Returns the position of a spring that moves from 0 to 1 and swings past the end before it comes to rest.
 * `share` is the elapsed share of the time, from 0 to 1.
 */
const elastic = (share: number): number =>
  1 - Math.cos((share * Math.PI) / 2) ** 3 * Math.cos(share * 2 * Math.PI);

const POP_TIME = 400;
const POP_STEPS = 20;
const POP = Array.from({ length: POP_STEPS + 1 }, (_, step) => ({
  transform: `scale(${0.5 + 0.5 * elastic(step / POP_STEPS)})`,
}));

/** A speech bubble with what a player has just said. It points at the player and bounces when it changes. */
export const Callout = observer(function Callout({
  side,
  text = '',
  icon,
  is_visible = false,
}: CalloutProps) {
  const view = useRef<ComponentRef<typeof View>>(null);
  useLayoutEffect(
    () => animate(view.current, POP, { duration: POP_TIME, easing: 'linear' }),
    [side, text, icon, is_visible],
  );
  return (
    <View
      ref={view}
      style={[styles.container, arrangements[side], !is_visible && styles.hidden]}
      aria-hidden={!is_visible}
    >
      <Glyph
        family="MATERIALICONS"
        name={arrows[side]}
        size={ARROW_SIZE}
        color="white"
        style={[styles.arrow, overlaps[side]]}
      />
      <View style={styles.bubble}>
        {icon}
        {text !== '' && (
          <Text style={[styles.text, text.length < LONG_TEXT ? Styles.fonts.font_22 : Styles.fonts.font_18]}>
            {text}
          </Text>
        )}
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  container: { alignItems: 'center' },
  hidden: { opacity: 0 },
  arrow: { zIndex: 1 },
  bubble: {
    // The bubble is as wide as its longest word.
    width: 'min-content' as '100%',
    minWidth: 95,
    paddingHorizontal: 8,
    height: 60,
    borderRadius: 4,
    backgroundColor: 'white',
    boxShadow: '2px 2px 4px rgba(0,0,0,0.4)',
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: 6,
  },
  text: { color: Colors.text, textAlign: 'center', flexShrink: 1 },
});

/** The arrow is on the player's side, and the bubble towards the middle of the table. */
const arrangements = StyleSheet.create({
  South: { flexDirection: 'column-reverse' },
  West: { flexDirection: 'row' },
  North: { flexDirection: 'column' },
  East: { flexDirection: 'row-reverse' },
});

const overlaps = StyleSheet.create({
  South: { marginTop: ARROW_OVERLAP },
  West: { marginRight: ARROW_OVERLAP },
  North: { marginBottom: ARROW_OVERLAP },
  East: { marginLeft: ARROW_OVERLAP },
});
