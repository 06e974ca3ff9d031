import { observer } from 'mobx-react-lite';
import { useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { UIButton } from '../../components/UIButton';

interface TwoButtonViewProps {
  readonly leftLabel: string;
  readonly rightLabel: string;
  readonly isLeftEnabled?: boolean;
  readonly isRightEnabled?: boolean;
  /** After a press on one of the two buttons, neither of them reacts any more. */
  readonly isSingleUse?: boolean;
  readonly onLeftTap: () => void;
  readonly onRightTap: () => void;
}

/** Two buttons side by side. */
export const TwoButtonView = observer(function TwoButtonView({
  leftLabel,
  rightLabel,
  isLeftEnabled = true,
  isRightEnabled = true,
  isSingleUse = true,
  onLeftTap,
  onRightTap,
}: TwoButtonViewProps) {
  const isTriggered = useRef(false);
  const onCallback = (callback: () => void) => () => {
    if (isSingleUse && isTriggered.current) return;
    isTriggered.current = true;
    callback();
  };
  return (
    <View style={styles.row}>
      <View style={styles.button}>
        <UIButton
          title={leftLabel}
          style="LIGHT"
          isEnabled={isLeftEnabled}
          isSingleUse={isSingleUse}
          onPress={onCallback(onLeftTap)}
        />
      </View>
      <View style={styles.button}>
        <UIButton
          title={rightLabel}
          style="LIGHT"
          isEnabled={isRightEnabled}
          isSingleUse={isSingleUse}
          onPress={onCallback(onRightTap)}
        />
      </View>
    </View>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', gap: 8 },
  button: { flex: 1 },
});
