import { observer } from 'mobx-react-lite';
import type { ReactNode } from 'react';
import { StyleSheet, Text, View } from 'react-native';
import type { Side } from '../../modules/game/Side';
import { Callout } from '../components/Callout';

interface SeatCalloutProps {
  readonly side: Side;
  /** The player's name, for screen readers. */
  readonly name: string;
  readonly text?: string | undefined;
  readonly icon?: ReactNode;
  readonly isVisible: boolean;
  /** What a screen reader says after the player's name. */
  readonly spoken: string | undefined;
}

/** A player's speech bubble on the table. */
export const SeatCallout = observer(function SeatCallout({
  side,
  name,
  text,
  icon,
  isVisible,
  spoken,
}: SeatCalloutProps) {
  return (
    <>
      {isVisible && !!spoken && <Text style={styles.spoken}>{`${name}: ${spoken}`}</Text>}
      <View aria-hidden>
        <Callout side={side} text={text} icon={icon} is_visible={isVisible} />
      </View>
    </>
  );
});

const styles = StyleSheet.create({
  spoken: { position: 'absolute', width: 1, height: 1, overflow: 'hidden', opacity: 0 },
});
